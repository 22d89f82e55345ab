/** The data engine: the company's value lists, records and info, fetched once and kept until cleared. */
import type { Id, Maybe, UnknownRecord } from './base';
import type { WebConfigItem } from './config';
import type { Ajax, AjaxSettings, AjaxWrapper, ServerReply } from './server';

/** A value whose validity is in question. */
export interface Candidate {
  id: Id;
  scope?: object | null;
}

/** Settings that stand in for the HTTP client's own while the engines work for somebody else. */
export interface RuntimeContext {
  ajax: AjaxSettings;
}

/**
 * The engine as the client imports it. Its functions are also called on their own, without `this`.
 * The type parameters name what the caller knows a type's records to be. Answers are shared
 * between callers and must not be changed.
 */
export interface DataEngine {
  setAjaxWrapper(client: AjaxWrapper): void;
  getAjax(): Ajax;
  getActiveNodeSdkRuntimeContext(): RuntimeContext | undefined;

  getWebConfig<Item = WebConfigItem>(type: string, params?: object): Promise<Item[]>;
  /** The records in the order of the ids; unknown ids are left out. */
  getWebConfigByIds<Item = WebConfigItem>(type: string, ids: readonly Maybe<Id>[]): Promise<Item[]>;
  searchWebConfig<Item = WebConfigItem>(
    type: string,
    text: string,
    pageSize: number,
    page: number,
    scope?: object | null,
  ): Promise<{ data?: Item[] }>;
  /** One entry per candidate, in order: its record when the id is valid within the scope, else null. */
  validateWebConfigs<Item = WebConfigItem>(type: string, candidates: readonly Candidate[]): Promise<(Item | null)[]>;
  /** Stores `items` as the list that `getWebConfig` gives for the type and `params`. */
  setWebConfigData(type: string, params: object | undefined, items: readonly object[]): void;
  clearWebConfigData(type: string): void;

  getInfo<Info = UnknownRecord>(kind: string): Promise<Info>;
  setInfoData(kind: string, info: object): void;

  getDataById<Data = UnknownRecord>(kind: string, id: Id): Promise<Data | undefined>;
  setDataData(kind: string, records: readonly object[]): void;
  clearDataData(kind: string): void;

  clearCachedData(): void;
}

/** The data engine's POST routes below "productapi/masterData/". */
export interface MasterDataRoutes {
  list: {
    request: { type: string; params?: UnknownRecord };
    reply: ServerReply<WebConfigItem[]>;
  };
  byIds: {
    request: { type: string; ids: Id[] };
    reply: ServerReply<WebConfigItem[]>;
  };
  /** `data` is the list of that page's records. */
  search: {
    request: { type: string; text: string; page_size: number; page_num: number; scope?: UnknownRecord };
    reply: ServerReply<WebConfigItem[]>;
  };
  /** `data` is the list of the values that are valid within the scope. */
  validate: {
    request: { type: string; values: Id[]; scope?: UnknownRecord };
    reply: ServerReply<Id[]>;
  };
  /** `data` is null when there is no such record. */
  record: {
    request: { kind: string; id: Id };
    reply: ServerReply<UnknownRecord | null>;
  };
}

/** The answer of GET "productapi/masterData/info/{kind}". */
export type MasterDataInfoReply = ServerReply<UnknownRecord>;
