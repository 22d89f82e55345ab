import type { DocumentDataSource } from '@contract/engine';
import type { Caller } from '../http/call';
import { numberOf, valuesOf } from '../http/input';
import { recordsByIds, recordsOfType } from './catalogue';
import { findRecord } from './records';
import { signedInUser } from './users';

/** Answers the document engine on the server with what the data engine would fetch for the caller. */
export function dataSourceFor(caller: Caller, uploadedHeaderId?: number): DocumentDataSource {
  return {
    getWebConfig: async <Item>(type: string) => recordsOfType(caller, type) as Item[],
    getWebConfigByIds: async <Item>(type: string, ids: unknown) => recordsByIds(caller, type, valuesOf(ids)) as Item[],
    getInfo: async <Info>() => signedInUser(caller) as Info,
    getDataById: async <Data>(kind: string, id: unknown) =>
      findRecord(caller, kind, numberOf(id), uploadedHeaderId) as Data | undefined,
  };
}
