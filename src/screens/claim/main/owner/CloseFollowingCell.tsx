/*
 * Draws the switch for the claim's `link_close`. A tap does not pass on the new position:
 * `switchLinkClose` flips what the claim holds, and the value shown follows once the request has
 * succeeded and the claim is stored.
 */
import { isYes } from '@/common/json';
import { ClaimSwitchCell } from '@/components/UIComponent/cells/ClaimSwitchCell';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useScreenValue } from '../screen/hooks';
import type { ScreenPartProps } from '../screen/types';
import { switchLinkClose } from './actOwner';

export function CloseFollowingCell({ screen }: ScreenPartProps) {
  const isClosed = useScreenValue(screen, ({ claim }) => isYes(claim.link_close));
  return (
    <ClaimSwitchCell
      testID="SWITCH_Close_Following_Document"
      title={t('claim.CloseFollowingDocument')}
      value={isClosed}
      onSwitchValueChange={() => showFailureOf(switchLinkClose(screen))}
    />
  );
}
