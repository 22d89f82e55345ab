/*
 * Thin components that hand the line's screen to the functions that act on it: going back, asking
 * a platform for prices, and filling the bar under the line. The bar reads its main actions first.
 * An empty list hides it altogether, and the extra actions are then not read.
 */
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { HeaderBackButton, HeaderButton } from '@/components/UIComponent/HeaderButton';
import { t } from '@/i18n';
import { goBack } from '../saving/actSave';
import type { LinePartProps } from '../screen/types';
import { offerPlatforms } from './actBooking';
import { generateBottomActions, generateBottomExtraActions } from './readActions';

export function BackButton({ screen }: LinePartProps) {
  return <HeaderBackButton onPress={() => goBack(screen)} />;
}

export function BookingQueryButton({ screen }: LinePartProps) {
  return <HeaderButton title={t('Booking.Query')} onPress={() => offerPlatforms(screen, 'query')} />;
}

export function BottomBar({ screen }: LinePartProps) {
  const actions = generateBottomActions(screen);
  if (actions.length === 0) return null;
  return <ClaimActionButton actions={actions} extraActions={generateBottomExtraActions(screen)} />;
}
