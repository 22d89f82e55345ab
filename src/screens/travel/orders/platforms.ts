/** What is known of the booking platforms. Cards and filters can do without it, so a failure shows nothing. */
import type { OrderSourceLogoTable } from '@contract/orders';
import { ignoreFailure } from '@/common/promises';
import { getOrderSources, getOrderSourceTypes } from '@/services/api/orders';
import { useLoad } from '@/services/loading/useLoad';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store, useAppSelector } from '@/store';
import { updateOrderSourcePlatformAction, updateOrderSourceTypeAction } from '@/store/actions';

export function useOrderLogos(): OrderSourceLogoTable {
  useLoad({ load: () => loadMissing(commonNeeds('order_source_logo')), onFailure: ignoreFailure });
  return useAppSelector((state) => state.expenseReceiptConfigReducer.order_source_logo);
}

/** The kinds of order are asked for by platform. */
export async function loadPlatforms(): Promise<void> {
  const held = () => store.getState().expenseReceiptConfigReducer;
  await loadMissing([[held().order_source_platform, () => getOrderSources().then(updateOrderSourcePlatformAction)]]);
  const sources = held().order_source_platform.map(({ source }) => source);
  await loadMissing([[held().order_source_type, () => getOrderSourceTypes(sources).then(updateOrderSourceTypeAction)]]);
}
