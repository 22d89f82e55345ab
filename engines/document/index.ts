/** The document engine. README.md tells what it computes and which edits it takes. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentAuthor } from '@contract/documentTypes';
import type {
  ClaimInitData,
  ClaimModification,
  DocumentEngine as Engine,
  DocumentEngineResult,
  EngineOption,
} from '@contract/engine';
import type { DocumentRuleResult } from '@contract/rules';
import { withDefaultAccount } from './defaultAccount';
import { evaluateFormula } from './formula/evaluateFormula';
import { DocumentModel } from './model/DocumentModel';
import { copyInitData, openNew, openStored } from './open';
import { formatAvatarText } from './read/avatarText';
import { summarize } from './read/pivot';
import { stringifyColumns } from './read/stringify';
import { Records } from './Records';
import { Handle, run } from './run';
import { openUploaded, type Upload } from './upload';

export { DocumentError } from './DocumentError';

/**
 * Neither load depends on the other, so they run side by side.
 */
function loadForWriting(typeId: unknown, option: EngineOption) {
  return Promise.all([
    DocumentModel.load(typeId, option),
    option.dataEngine.getInfo<DocumentAuthor | undefined>('user'),
  ]);
}

/**
 * Takes the initial data as a function because copying needs the model, which is loaded here. The
 * default account is filled in before the document opens, and no edits follow.
 */
async function create(
  typeId: unknown,
  option: EngineOption,
  initDataFor: (model: DocumentModel) => ClaimInitData,
): Promise<DocumentEngineResult> {
  const [model, author] = await loadForWriting(typeId, option);
  // The same instance goes to `run` and to the opening of the document, so both work on one set of
  // records.
  const records = new Records(option.dataEngine);
  const init = await withDefaultAccount(initDataFor(model), model, option.dataEngine);
  return run(records, () => openNew(model, init, author, records), []);
}

/**
 * Without initial data the type id is undefined, which `DocumentModel.load` treats as an empty
 * form.
 */
function createClaim(init: Maybe<ClaimInitData>, option: EngineOption): Promise<DocumentEngineResult> {
  return create(init?.header_type_id, option, () => init ?? {});
}

/** A new document with what people entered in this one. It comes without a handle, to travel to another screen. */
async function copyInitClaim(claim: ClaimHeader, option: EngineOption): Promise<ClaimHeader> {
  // The copy keeps the type of the original, and goes through the same opening as a new document.
  const copy = await create(claim.header_type_id, option, (model) => copyInitData(model, claim));
  return copy.claim;
}

/**
 * Opens the stored claim and applies the edits in `run`. The summary is made afterwards from the
 * resulting claim, so it reflects the edits, and is added only if the options hold a pivot
 * setting.
 */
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

/**
 * An empty list of edits still opens the claim and yields the handle that does the checking.
 */
async function checkClaim(claim: ClaimHeader, option: EngineOption): Promise<DocumentRuleResult[]> {
  const { engine } = await modifyClaim(claim, [], option);
  return engine.checkClaim();
}

export const DocumentEngine: Engine = {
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
 * its submission. It is judged as a draft, so the advances of the data source must not count this
 * document's own repayments.
 */
export async function recomputeDocument(
  { claim, stored }: Upload,
  option: EngineOption,
): Promise<{ claim: ClaimHeader; faults: DocumentRuleResult[] }> {
  const [model, author] = await loadForWriting(claim.header_type_id, option);
  const records = new Records(option.dataEngine);
  // The status is replaced in a copy, so the caller's claim keeps its own. It must be set before
  // `openUploaded` reads the upload.
  const upload: Upload = { claim: { ...claim, status: 'incomplete' }, stored };
  const edits = [{ path: '_DE:calculate_trans_tax_amounts' }];
  const result = await run(records, () => openUploaded(model, upload, author, records), edits);
  // Checks the handle that `run` returns, so the faults concern the recomputed claim and not the
  // uploaded figures.
  const faults = Handle.checkEverything(result.engine);
  // Findings of level 0 or below don't block: of levels 0, 1 and 2, the last two are returned.
  return { claim: result.claim, faults: faults.filter(({ level }) => level > 0) };
}
