import { asText } from '@/common/json';
import { t } from '@/i18n';
import { getHeaderType } from '../../main/facts/document';
import { getLineBlock, getLineType } from '../facts/line';
import type { LineView } from '../screen/types';

export function readTitle(view: LineView): string {
  switch (view.path) {
    case 'claim_line':
      return getLineType(view)?.type ?? '';
    case 'time_line':
      return asText(getHeaderType(view)?.time_block) || t('claim.action.time_line');
    case 'custom_line':
      return getLineBlock(view)?.title ?? '';
    default:
      return getLineBlock(view)?.title || t(`claim.action.${view.path}`);
  }
}
