import type { Maybe } from '@contract/base';
import type { HeaderType } from '@contract/config';
import { store } from '@/store';
import {
  importGlobalHeaderTypeConfigAction,
  updateGlobalExpHeaderTypeAction,
  updateStatusDataAction,
} from '@/store/actions';
import { emptyKeyedList, mergeKeyedList } from '@/store/keyedList';
import { getAllStatus, getWebConfig, getWebConfigByIds } from '../engine';

export function fetchHeaderTypes(): Promise<HeaderType[]> {
  return getWebConfig<HeaderType>('header_type');
}

export function keyHeaderTypes(types: readonly HeaderType[]) {
  return mergeKeyedList(emptyKeyedList<HeaderType>(), types, ({ type_id }) => type_id);
}

/** Replaces the company's document types. An answer without any leaves the known ones. */
export function storeHeaderTypes(types: readonly HeaderType[]): void {
  const keyed = keyHeaderTypes(types);
  if (keyed.list.length > 0) store.dispatch(importGlobalHeaderTypeConfigAction(keyed));
}

/** Whether purchase invoices back the lines of such a document, in place of its owner's expenses. */
export function takesPurchases(headerTypeId: Maybe<number>): boolean {
  const types = store.getState().claimHeaderReducer.global_exp_header_type.hash;
  return types[headerTypeId ?? 0]?.invoice_source === 'purchase';
}

export async function loadStatuses(headerTypeId: number): Promise<void> {
  store.dispatch(updateStatusDataAction({ headerTypeId, data: await getAllStatus(headerTypeId) }));
}

/** Fetches the full configurations of those types that the store lacks. */
export async function loadFullTypes(typeIds: readonly (number | undefined)[]): Promise<void> {
  const known = store.getState().claimHeaderReducer.global_exp_header_type.hash;
  const missing = typeIds.flatMap((id) => (id && !known[id] ? [id] : []));
  if (missing.length === 0) return;
  const types = await getWebConfigByIds<HeaderType>('header_type_full', missing);
  for (const type of types) store.dispatch(updateGlobalExpHeaderTypeAction(type));
}
