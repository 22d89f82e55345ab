/** Booking for the line on a travel platform, looking at its order, and asking a platform for prices. */
import type { PlatformItem } from '@contract/api/booking';
import type { PlatformType } from '@/common/claim/booking';
import { asNumber } from '@/common/json';
import { oneAtATime } from '@/common/promises';
import { chooseAmong } from '@/components/UIComponent/sheets/chooseAmong';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { fetchLineBookingStatus } from '@/services/api/booking';
import { settle } from '@/services/document/editing';
import { agreesToLeave } from '@/services/externalPage';
import { withBusy } from '@/services/host/hud';
import { fetchPlatformPage, hasPlatformPage } from '@/services/signOn';
import { getPlatformItems } from '../../main/facts/booking';
import { isLineBookingAvailable } from '../facts/booking';
import type { LineScreen } from '../screen/types';

const openPlatform = oneAtATime(async (screen: LineScreen, type: PlatformType, item: PlatformItem) => {
  // A query needs a page on the platform, so an item without one ends here, before anything is
  // settled or fetched. A booking skips this check.
  if (type === 'query' && !hasPlatformPage(item)) return _HandleError_(t('MSG.NoAvailableData'));
  await settle();
  // Taken from the screen after the wait, so the request carries the values that the screen holds
  // once settling is done.
  const { line, claim, navigator } = screen;
  const source = await fetchPlatformPage(type, item, {
    header_id: claim.header_id,
    line_id: line.line_id,
    dep_city: line.destination_city,
    arr_city: line.destination_city_to,
    start_date: line.start_datetime || line.receipt_date,
    end_date: line.end_datetime,
  });
  // The user may have moved on while the page was being fetched, and a page must not open over
  // another screen. Only a booking then asks for agreement to leave; a query goes straight on.
  if (!navigator.isFocused() || (type === 'book' && !(await agreesToLeave(item.title)))) return;
  navigator.push('WebView', { source, title: item.title });
});

export function offerPlatforms(screen: LineScreen, type: PlatformType): unknown {
  const choices = getPlatformItems(screen, screen.line.internal_type ?? '').map((item) => ({
    name: item.title ?? '',
    onPress: () => openPlatform(screen, type, item),
  }));
  // Without a platform to offer the user gets a message, not an empty sheet.
  return choices.length > 0 ? chooseAmong(screen.modal, choices) : _HandleError_(t('MSG.NoAvailableData'));
}

/** Shows the line's order. Without a clear word of one it leads on to booking, for those who may book. */
export const bookLine = oneAtATime(async (screen: LineScreen) => {
  const { line, navigator } = screen;
  if (!line.line_id) return _HandleError_(t('Booking.saveFirst'));
  const mayBook = isLineBookingAvailable(screen);
  // For a user who may book, a failed request is swallowed: the answer is undefined, the status
  // counts as not ordered, and the platforms are offered. For others the failure is thrown on, as
  // there is nothing else to lead them to.
  const answer = await withBusy(fetchLineBookingStatus(line.line_id)).catch((failure: unknown) => {
    if (!mayBook) throw failure;
  });
  if (!navigator.isFocused()) return;
  const { status, source, url } = answer?.data?.data ?? {};
  const isOrdered = asNumber(status) === 1;
  // Status 1 with a url opens the order. Status 1 without a url gives the message even to those
  // who may book, so an ordered line is not booked twice from here.
  if (isOrdered && url) navigator.push('WebView', { source: { uri: url }, title: source });
  else if (!isOrdered && mayBook) await offerPlatforms(screen, 'book');
  else _HandleError_(t('MSG.NoAvailableData'));
});
