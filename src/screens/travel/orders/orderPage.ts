/** The page of the service's web front end that shows one order. */
import type { ThirdPartyOrderRecord } from '@contract/orders';
import { buildAddress, withQuery } from '@/services/addresses';
import { readLaunchValues } from '@/services/launch/storedValues';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';

const ROUTE = '#/pages/travel-order-detail/travel-order-detail';

type Launch = Record<'api_server' | 'lang' | 'token', string>;

/** It holds the token, which the page reads without decoding it. Never log or report it. */
export function orderPageAddress(
  root: string,
  launch: Launch,
  order: ThirdPartyOrderRecord,
  tellsPayer: boolean,
): string {
  const { order_id: orderId, source, transfer_person_pay_flag: flag } = order;
  const page = buildAddress(root, 'webpages/index.html', {
    api_server: launch.api_server.replace(/\/$/, '') || undefined,
  });
  const payer = tellsPayer && { transfer_person_pay_flag: flag && flag !== 'N' ? 'Y' : 'N' };
  return `${withQuery(page + ROUTE, { orderId, source, ...payer, locale: launch.lang })}&token=${launch.token}`;
}

export async function openOrderPage(
  navigator: Navigator,
  order: ThirdPartyOrderRecord,
  { tellsPayer = false } = {},
): Promise<void> {
  if (!order.order_id || !order.source) return;
  const launch = await readLaunchValues('api_server', 'lang', 'token');
  const uri = orderPageAddress(store.getState().baseDataReducer.base_url, launch, order, tellsPayer);
  navigator.push('WebView', { source: { uri } });
}
