/** The tools that the chat page calls. A call doesn't wait for an earlier one; only its changes wait their turn. */
import type { ClaimModification, DocumentData } from '@contract/engine';
import { findColumn } from '@/common/columns/findColumn';
import { lookupOf } from '@/common/columns/searched';
import { asNumber, asRecord, asText, isNonEmptyText, isRecord, memberOf, parseJson } from '@/common/json';
import { t } from '@/i18n';
import { copyText } from '@/services/clipboard';
import { getOpenDocument, keepEntries, type OpenDocument } from '@/services/document/openDocument';
import { runOutsideEdits } from '@/services/document/outsideEdits';
import { isLiveHandle, searchWebConfigAnswer } from '@/services/engine';
import { compactClaimData, readableClaim } from './readClaim';

export interface ToolCall {
  /** A value or its JSON text. */
  param: unknown;
  /** False once the user has closed the chat. */
  mayOpen: boolean;
  acknowledge(): void;
  respond(result: unknown): void;
  /** Closes the sheet, and opens what the application key names. */
  openApplication(key: string): Promise<void>;
  /** Closes the sheet, and opens a new claim. */
  startClaim(headerTypeId: number): void;
}

const ERROR = 'error';
const UNREADABLE_QUERY = 'Error parsing query';

const isUnreadable = (param: unknown) => typeof param === 'string' && parseJson(param) === undefined;
const valueOf = (param: unknown) => (typeof param === 'string' ? parseJson(param) : param);

function readModifications(list: unknown): ClaimModification[] {
  if (Array.isArray(list) && list.every((item) => isNonEmptyText(memberOf(item, 'path')))) return list;
  throw new Error('These are no modifications.');
}

/** The claim with all that was typed or asked for before this call, also in an open line. */
async function readClaimData(): Promise<DocumentData> {
  await keepEntries();
  const document = getOpenDocument();
  if (!document) throw new Error('The claim has been closed.');
  const { claim, engine, config = {}, misc = {} } = document;
  return isLiveHandle(engine) ? engine.getClaimData() : { claim, config, misc, log: [] };
}

async function change(document: OpenDocument, edits: ClaimModification[], byNames: boolean) {
  const { offers } = document;
  const result = await document.edit(async (before, run) =>
    runOutsideEdits(edits, await run(before, []), { byNames, offers }),
  );
  return readableClaim(result).catch(() => 'success');
}

/** For values as the engine keeps them. */
function modify({ param }: ToolCall, document: OpenDocument) {
  if (isUnreadable(param)) return 'Error parsing modifications';
  return change(document, readModifications(valueOf(param)), false);
}

function modifyByNames({ param }: ToolCall, document: OpenDocument) {
  if (isUnreadable(param)) return UNREADABLE_QUERY;
  const given = valueOf(param);
  return change(document, readModifications(isRecord(given) ? (given['modifications'] ?? []) : given), true);
}

async function searchColumn({ param }: ToolCall) {
  if (isUnreadable(param)) return UNREADABLE_QUERY;
  const { path, search_text, page_size, page_num } = asRecord(param);
  const column = findColumn((await readClaimData()).config, asText(path));
  if (!column) return ERROR;
  const lookup = lookupOf(column);
  if (!lookup) return 'This value can update direct, no need to search';
  const [size, page] = [asNumber(page_size) ?? 10, asNumber(page_num) ?? 1];
  const search_result = await searchWebConfigAnswer(lookup.type, asText(search_text), size, page, column.scope);
  return { search_result, value_key: lookup.keyField };
}

/** Makes a tool of work that answers its result. Any failure answers "error". */
function onOpenClaim(work: (call: ToolCall, document: OpenDocument) => unknown) {
  return async (call: ToolCall) => {
    const document = getOpenDocument();
    if (!document) return call.respond(ERROR);
    call.acknowledge();
    try {
      call.respond(await work(call, document));
    } catch {
      call.respond(ERROR);
    }
  };
}

async function openByKey(call: ToolCall): Promise<void> {
  call.acknowledge();
  if (!call.mayOpen) return call.respond(ERROR);
  const opening = call.openApplication(asText(call.param));
  call.respond('success');
  await opening;
}

function createClaim(call: ToolCall): void {
  if (isUnreadable(call.param)) return call.respond(UNREADABLE_QUERY);
  const headerTypeId = asNumber(asRecord(call.param)['header_type_id']);
  if (!headerTypeId || !call.mayOpen) return call.respond(ERROR);
  call.startClaim(headerTypeId);
}

const TOOLS = new Map<unknown, (call: ToolCall) => unknown>([
  ['copy_text', ({ param }) => isNonEmptyText(param) && copyText(param, t('MSG.Copied'), 'long')],
  ['open_url', openByKey],
  ['create_claim', createClaim],
  ['run_document_engine', onOpenClaim(modify)],
  ['run_document_engine_with_convert', onOpenClaim(modifyByNames)],
  ['search_column_data', onOpenClaim(searchColumn)],
  ['get_human_readable_claim_data', onOpenClaim(async () => readableClaim(await readClaimData()))],
  ['get_document_engine_claim_data', onOpenClaim(async () => compactClaimData(await readClaimData()))],
]);

/** A tool that the client doesn't know gets no answer. */
export async function runTool(name: unknown, call: ToolCall): Promise<void> {
  await TOOLS.get(name)?.(call);
}
