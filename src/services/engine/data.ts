import type { StatusRecord } from '@contract/api/documents';
import type { Id, Maybe } from '@contract/base';
import type { ValueListEntry, WebConfigItem } from '@contract/config';
import { dataEngine } from '@engines/data';

export const {
  getAjax,
  getWebConfig,
  getWebConfigByIds,
  validateWebConfigs,
  clearWebConfigData,
  getInfo,
  setInfoData,
  getDataById,
  setDataData,
  clearDataData,
} = dataEngine;

/** @public */
export const { setWebConfigData } = dataEngine;

/** A search's whole answer, as the engine gives it. */
export const searchWebConfigAnswer = dataEngine.searchWebConfig;

/** The records of one page of a search; pages are counted from 1. */
export async function searchWebConfig<Item = WebConfigItem>(
  type: string,
  text: string,
  pageSize: number,
  page: number,
  scope?: Maybe<object>,
): Promise<Item[]> {
  return (await dataEngine.searchWebConfig<Item>(type, text, pageSize, page, scope)).data ?? [];
}

const MOST_LIST_VALUES = 100;

/** The whole of a short value list, such as "Workflow Step". */
export function fetchValueList(name: string): Promise<ValueListEntry[]> {
  return searchWebConfig<ValueListEntry>(`lov:${name}`, '', MOST_LIST_VALUES, 1);
}

export function getAllStatus(header_type_id: Id): Promise<StatusRecord[]> {
  return getWebConfig<StatusRecord>('status', { header_type_id });
}
