import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { HeaderBackButton, HeaderButton } from '@/components/UIComponent/HeaderButton';
import { t } from '@/i18n';
import { notBuilt } from '@/services/notBuilt';
import { goBack } from '../saving/actSave';
import type { LinePartProps } from '../screen/types';
import { generateBottomActions, generateBottomExtraActions } from './readActions';

export function BackButton({ screen }: LinePartProps) {
  return <HeaderBackButton onPress={() => goBack(screen)} />;
}

export function BookingQueryButton() {
  return <HeaderButton title={t('Booking.Query')} onPress={() => notBuilt('the price query for a line')} />;
}

export function BottomBar({ screen }: LinePartProps) {
  const actions = generateBottomActions(screen);
  if (actions.length === 0) return null;
  return <ClaimActionButton actions={actions} extraActions={generateBottomExtraActions(screen)} />;
}
