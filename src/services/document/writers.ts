/** The only writers of the slots. Screens go through the door: lint keeps them from here. */
import type { ClaimHeader, ClaimLine, LinePath } from '@contract/claim';
import type { DisplayTexts } from '@contract/columns';
import type { DocumentEngineResult } from '@contract/engine';
import { generateDisplayKey } from '@/common/columns/keys';
import { asRecord, asRecords, asText } from '@/common/json';
import { t } from '@/i18n';
import { store, type StoredDocument, type StoredReceipts } from '@/store';
import * as actions from '@/store/actions';
import { _HandleHud_, afterBusy, UNTIL_HIDDEN } from '../host/hud';
import type { Destination } from './slots';

export type RunResult = StoredDocument & Partial<Pick<DocumentEngineResult, 'info'>>;

const highestTroubleLevel = 5;

/** Shows what the engine reports as trouble, until the user hides it. */
export function showEngineMessages({ info = [] }: RunResult): void {
  const trouble = info.filter(({ level }) => level <= highestTroubleLevel);
  const texts = trouble.map(({ data }) => data).filter(Boolean);
  if (trouble.length > 0) afterBusy(() => _HandleHud_('error', texts.join(', '), UNTIL_HIDDEN));
}

/** Half a result is a failure. What the engine says of it is shown too. */
export function ensureComplete(result: RunResult): void {
  if (result.claim && result.config && result.misc) return;
  showEngineMessages(result);
  throw new Error(t('MSG.ServerError'));
}

/** A document carries the names of its suppliers and projects, so they need no lookup. */
function storeCarriedTexts(claim: ClaimHeader | undefined): void {
  const known = store.getState().claimHeaderReducer.global_display_info;
  const texts: DisplayTexts = {};
  for (const type of ['supplier', 'project']) {
    for (const { [`${type}_id`]: id, [`${type}_name`]: name, [`${type}_code`]: code } of asRecords(claim?.[type])) {
      const key = generateDisplayKey(type, id);
      const text = code ? `${asText(name)} (${asText(code)})` : asText(name);
      if (id && known[key] !== text) texts[key] = text;
    }
  }
  // An empty write would still redraw every cell that shows a text.
  if (Object.keys(texts).length > 0) store.dispatch(actions.updateGlobalDisplayInfoAction(texts));
}

export function writeMain({ claim = {}, engine = {}, config = {}, misc = {} }: StoredDocument): void {
  store.dispatch(actions.updateDocumentEngineAction(engine));
  store.dispatch(actions.updateClaimHeaderDataAction(claim));
  store.dispatch(actions.updateDocumentConfigAction(config));
  store.dispatch(actions.updateDocumentMiscAction(misc));
}

export function writeWorking({ claim = {}, engine = {}, config = {}, misc = {} }: StoredDocument): void {
  store.dispatch(actions.updateCurrentClaimHeaderDataAction(claim));
  store.dispatch(actions.updateCurrentDocumentEngineAction(engine));
  store.dispatch(actions.updateCurrentDocumentConfigAction(config));
  store.dispatch(actions.updateCurrentDocumentMiscAction(misc));
}

function writeRevision({ claim = {}, config = {} }: StoredDocument): void {
  store.dispatch(actions.updateVersionClaimHeaderAction(claim));
  store.dispatch(actions.updateVersionDocumentConfigAction(config));
}

export function writeLine({ claim, engine, config, misc }: StoredDocument, path: LinePath, index?: number): void {
  const data = index === undefined ? undefined : claim?.[path]?.[index];
  store.dispatch(actions.updateDocumentLineDataAction({ claim, engine, config, misc, path, index, data }));
}

export function write(document: StoredDocument, destination: Destination): void {
  if (typeof destination === 'object') {
    const { path, index } = destination;
    writeLine(document, path, index === 'last' ? (document.claim?.[path]?.length ?? 0) - 1 : index);
  } else if (destination === 'line') {
    const { path = 'claim_line', index } = store.getState().claimHeaderReducer.currentClaimLineIndexData;
    writeLine(document, path, index);
  } else ({ main: writeMain, working: writeWorking, revision: writeRevision })[destination](document);
  storeCarriedTexts(document.claim);
}

/** What the allocation screen shows of the line's expense. */
export function receiptsOf({ expenses, receipts }: ClaimLine): StoredReceipts {
  return { expenses: expenses && asRecord(expenses), receipts: receipts as StoredReceipts['receipts'] };
}
