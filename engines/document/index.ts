/** The document engine. README.md tells what it computes and which edits it takes. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentAuthor } from '@contract/documentTypes';
import type {
  ClaimInitData,
  ClaimModification,
  DocumentDataSource,
  DocumentEngineResult,
  EngineOption,
} from '@contract/engine';
import type { DocumentRuleResult } from '@contract/rules';
import { evaluateFormula } from './formula/evaluateFormula';
import { DocumentModel } from './model/DocumentModel';
import { copyInitData, openNew, openStored } from './open';
import { formatAvatarText } from './read/avatarText';
import { summarize } from './read/pivot';
import { stringifyColumns } from './read/stringify';
import { Records } from './Records';
import { run } from './run';

export { DocumentError } from './DocumentError';

async function create(
  typeId: unknown,
  option: EngineOption,
  initDataFor: (model: DocumentModel) => ClaimInitData,
): Promise<DocumentEngineResult> {
  const [model, author] = await Promise.all([
    DocumentModel.load(typeId, option),
    option.dataEngine.getInfo<DocumentAuthor | undefined>('user'),
  ]);
  const records = new Records(option.dataEngine);
  return run(records, () => openNew(model, initDataFor(model), author, records), []);
}

function createClaim(init: Maybe<ClaimInitData>, option: EngineOption): Promise<DocumentEngineResult> {
  return create(init?.header_type_id, option, () => init ?? {});
}

/** A new document with what people entered in this one. It comes without a handle, to travel to another screen. */
async function copyInitClaim(claim: ClaimHeader, option: EngineOption): Promise<ClaimHeader> {
  const copy = await create(claim.header_type_id, option, (model) => copyInitData(model, claim));
  return copy.claim;
}

async function modifyClaim(
  claim: ClaimHeader,
  edits: readonly ClaimModification[],
  option: EngineOption,
): Promise<DocumentEngineResult> {
  const model = await DocumentModel.load(claim.header_type_id, option);
  const records = new Records(option.dataEngine);
  const result = await run(records, () => openStored(model, claim, records), edits);
  const setting = option.pivotTableSetting;
  return setting ? { ...result, summary: await summarize(model, result.claim, setting) } : result;
}

async function checkClaim(claim: ClaimHeader, option: EngineOption): Promise<DocumentRuleResult[]> {
  const { engine } = await modifyClaim(claim, [], option);
  return engine.checkClaim();
}

export const DocumentEngine = {
  version: '1.0.0',
  createClaim,
  copyInitClaim,
  modifyClaim,
  checkClaim,
  stringifyColumns,
  engineUtils: { evaluateFormula, formatAvatarText },
};

/**
 * For the server: an uploaded document with everything computed afresh, and the faults that block
 * its submission. Repayments are held against their advances while `status` is that of a draft, so
 * pass the status that is stored, not the one that is asked for.
 */
export async function recomputeDocument(
  claim: ClaimHeader,
  dataEngine: DocumentDataSource,
  language?: string,
): Promise<{ claim: ClaimHeader; faults: DocumentRuleResult[] }> {
  const result = await modifyClaim(claim, [{ path: '_DE:calculate_trans_tax_amounts' }], { dataEngine, language });
  const faults = await result.engine.checkClaim();
  return { claim: result.claim, faults: faults.filter(({ level }) => level > 0) };
}
