import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type {
  ClaimInitData,
  ClaimModification,
  DocumentEngineResult,
  DocumentHandle,
  DocumentOption,
  StringifyItem,
} from '@contract/engine';
import type { DocumentRuleResult } from '@contract/rules';
import { dataEngine } from '@engines/data';
import { DocumentEngine } from '@engines/document';
import { isAvailableColumnType } from '@/common/columns/types';
import { RuleResultWhiteList } from '@/common/enums';
import { forcePromise, ignoreFailure } from '@/common/promises';
import type { StoredHandle } from '@/store';
import { completeOption } from './option';

type Option = Maybe<DocumentOption>;
type Edits = readonly ClaimModification[];

/** Deleting a line that does not exist changes nothing, so the run only recomputes. */
const RECOMPUTE_ONLY: Edits = [{ path: 'claim_line/100000', value: null }];

const IMPORTABLE_KINDS = [
  'expense',
  'petty_cash',
  'supplier_advance',
  'trans_serial',
  'trip_record',
  'ledger_header',
  'ledger_line',
];

/** What is imported into a document changes elsewhere, so a fresh run and an import read it again. */
export function forgetImportables(): void {
  for (const kind of IMPORTABLE_KINDS) dataEngine.clearDataData(kind);
}

export function createClaim(start: Maybe<ClaimInitData>, option?: Option): Promise<DocumentEngineResult> {
  forgetImportables();
  return DocumentEngine.createClaim(start, completeOption(option));
}

/** A copy to start a new document from: the record itself, which can travel as a screen's parameter. */
export function copyInitClaim(claim: ClaimHeader, option?: Option): Promise<ClaimHeader> {
  return DocumentEngine.copyInitClaim(claim, completeOption(option));
}

/** Opens a document in the engine and runs the edits on it. */
export function modifyClaim(
  claim: Maybe<ClaimHeader>,
  edits?: Maybe<Edits>,
  option?: Option,
): Promise<DocumentEngineResult> {
  forgetImportables();
  return DocumentEngine.modifyClaim(claim ?? { claim_line: [] }, edits ?? RECOMPUTE_ONLY, completeOption(option));
}

/** A run on no document, which makes the engine fetch the company's tables while the real one is still on its way. */
export function prepareEngine(): void {
  modifyClaim(undefined).catch(ignoreFailure);
}

/** The store holds an empty record in place of a handle while no document is open. */
export function isLiveHandle(handle: Maybe<StoredHandle>): handle is DocumentHandle {
  return typeof handle?.modifyClaim === 'function';
}

/** The given handle goes on standing for the document as it was; the result carries the next one. */
export function engineModifyClaim(handle: DocumentHandle, edits: Edits): Promise<DocumentEngineResult> {
  return forcePromise(handle.modifyClaim(edits));
}

/** All check results, unfiltered. */
export function engineCheckClaim(handle: DocumentHandle): Promise<DocumentRuleResult[]> {
  return forcePromise(handle.checkClaim());
}

/** The check results for the parts and column types that the client can show. */
export async function checkClaim(claim: ClaimHeader, option?: Option): Promise<DocumentRuleResult[]> {
  const results = await DocumentEngine.checkClaim(claim, completeOption(option));
  return results.filter(
    ({ type, column_type }) =>
      RuleResultWhiteList.includes(type) && (!column_type || isAvailableColumnType(column_type)),
  );
}

/** One display text per item, in order. */
export function stringifyColumns(items: readonly StringifyItem[], option?: Option): Promise<string[]> {
  return DocumentEngine.stringifyColumns(items, completeOption(option));
}

export const { formatAvatarText } = DocumentEngine.engineUtils;

export function version(): string {
  return DocumentEngine.version;
}
