/** What the value pickers search, and the user's favourites among it. */
import type { AssetColumn } from '@contract/api/assets';
import type { CityRecord, ColumnAdvancedConfigEntry, PositionRecord } from '@contract/api/lookups';
import type { Flag, Id, Maybe } from '@contract/base';
import type { WebConfigItem } from '@contract/config';
import type { FndUser } from '@contract/people';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import { ExtractDataType, extractFormattedData } from '@/common/answerShape';
import { searchWebConfig } from '../engine/data';
import { bodyList, foundIn, payloadList } from './answers';
import { documentService, parsed, productService, type Json } from './request';

export async function searchLongWebConfig(query: ListQuery): Promise<WebConfigItem[]> {
  const answer = await documentService.post('webconfig/query/search/new', query);
  // The reply has no declared type at `post`, so its shape is settled here: an array is asked for,
  // with `data` named as the key. The other searches in this module rely on `bodyList`,
  // `payloadList` or `foundIn` instead.
  return extractFormattedData(ExtractDataType.ARRAY, answer.data, 'Unexpected API result.', ['data']);
}

/** Assets have a search of their own, which takes the scope as its whole question. */
export async function fetchPagingWebconfig(
  type: string,
  text: string,
  pageSize: number,
  page: number,
  scope?: Maybe<object>,
): Promise<WebConfigItem[]> {
  // Types other than "asset" go on to `searchWebConfig` with all five arguments unchanged, so text
  // and paging count for them.
  if (type !== 'asset') return searchWebConfig(type, text, pageSize, page, scope);
  // For assets, `text`, `pageSize` and `page` aren't sent; whatever should narrow or page the
  // search must already be in `scope`. A call with text "desk", size 20, page 2 and a null scope
  // posts an empty object.
  return productService.post<PagedReply<WebConfigItem>>('assets/v2/findAssetByPage', scope ?? {}).then(foundIn);
}

export function fetchAssetFilterColumns() {
  return documentService.post<AssetColumn[]>('exptypecolumn/source', { source: 'fnd_asset' }).then(bodyList);
}

/**
 * Keeps the page reply whole, so the caller can go on paging, whereas `fetchPagingWebconfig` hands
 * back the rows alone.
 */
export function fetchPagingUsersByCond(query: Json<ListQuery>) {
  return productService.post<PagedReply<FndUser>>('users/v2/findPageUsersByCond', parsed(query));
}

/**
 * Posts to the general "query" address, where `type` alone says which records are wanted.
 */
export function fetchFndPosition() {
  return documentService.post<PositionRecord[]>('query', { type: 'fnd_position' }).then(bodyList);
}

export function getHotCity() {
  return productService.post<ServerReply<CityRecord[]>>('cities/getHotCity').then(payloadList);
}

/**
 * Both conditions are optional, and one that is undefined disappears when the body is written as
 * JSON. A call without arguments therefore sets no condition. The answer is returned in its
 * wrapper, not as a bare list.
 */
export function fetchGlobalColumnAdvancedConfig(column_type?: string, lov_name?: string) {
  const path = 'masterDataAdvancedConfig/findListByCondition';
  return productService.post<ServerReply<ColumnAdvancedConfigEntry[]>>(path, { column_type, lov_name });
}

/**
 * The rows are typed with nothing but an `id`: enough to mark favourites in a list the caller
 * already has, but not to display the persons.
 */
export function getFrequentExternalPersons(type_id: Maybe<Id>) {
  return productService.get<PagedReply<{ id: number }>>('externalPerson/favorite/find', { type_id }).then(foundIn);
}

/**
 * Persons are the one kind here whose favourites also depend on a type. Pass the same `type_id` as
 * to `getFrequentExternalPersons`, or the change may concern another list than the one shown.
 */
export function updateExternalPersonFrequentUse(favorite_id: Id, type_id: Maybe<Id>, flag: Flag) {
  return productService.unread.post('externalPerson/favorite/save', { favorite_id, type_id, flag });
}

/**
 * This and the three functions below send the same body, and the address alone says what the id
 * refers to. An id passed to the wrong one would still compile, since all four take a plain `Id`.
 */
export function updateHotCityFrequentUse(favorite_id: Id, flag: Flag) {
  return productService.unread.post('cities/favorite/save', { favorite_id, flag });
}

/**
 * The flag states the wanted result and doesn't toggle, so the caller must work out the new value
 * from what it shows.
 */
export function updateCostCenterFrequentUse(favorite_id: Id, flag: Flag) {
  return productService.unread.post('costCenter/favorite/save', { favorite_id, flag });
}

export function updateProjectFrequentUse(favorite_id: Id, flag: Flag) {
  return productService.unread.post('project/favorite/save', { favorite_id, flag });
}

export function updateSupplierFrequentUse(favorite_id: Id, flag: Flag) {
  return productService.unread.post('supplier/favorite/save', { favorite_id, flag });
}
