/** The tools that the chat page calls. A call doesn't wait for an earlier one; only its changes wait their turn. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentData, DocumentEngineResult } from '@contract/engine';
import { findColumn } from '@/common/columns/findColumn';
import { lookupOf } from '@/common/columns/searched';
import { asList, asNumber, asRecord, asText, isNonEmptyText, isRecord, memberOf, parseJson } from '@/common/json';
import { unique } from '@/common/lists';
import { t } from '@/i18n';
import { copyText } from '@/services/clipboard';
import type { ClaimsRead } from '@/services/document/editReader';
import { getOpenDocument, keepEntries, type OpenDocument } from '@/services/document/openDocument';
import { runOutsideEdits } from '@/services/document/outsideEdits';
import { isLiveHandle, searchWebConfigAnswer, UnknownValueError } from '@/services/engine';
import { showToast, toast } from '@/services/toast';
import { claimsReadAt, noteAfterEdits, noteRead } from './claimsRead';
import { compactClaimData, readableClaim } from './readClaim';

export interface ToolCall {
  /** A value or its JSON text. */
  param: unknown;
  /** False once the user has closed the chat. */
  mayOpen: boolean;
  acknowledge(): void;
  respond(result: unknown): void;
  /** Tells the claim's screens that a tool has changed it. */
  reportChange(result: DocumentEngineResult): void;
  /** Closes the sheet, and opens what the application key names. */
  openApplication(key: string): Promise<void>;
  /** Closes the sheet, and opens a new claim. */
  startClaim(headerTypeId: number): void;
}

/** Calls that the chat makes at once come in one after the other. All of them mean the claim as it was before the first. */
const TOGETHER_MS = 50;

const ERROR = 'error';
const UNREADABLE_QUERY = 'Error parsing query';

/** The claim that was open when the call came in, and what the chat had read by then. */
interface Asked {
  document: OpenDocument;
  read: ClaimsRead;
}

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

/** What the chat asks for from now on, it asks of this claim. */
async function tell<Data extends DocumentData>(document: OpenDocument, data: Data, describe: (data: Data) => unknown) {
  const answer = await describe(data);
  noteRead(document, data);
  return answer;
}

/** The server keeps a stored custom line unless it is told which are gone. */
function readRemovals(before: ClaimHeader = {}, claim: ClaimHeader): ClaimModification[] {
  const idsIn = ({ custom_line }: ClaimHeader) => (custom_line ?? []).flatMap(({ id }) => id ?? []);
  const gone = idsIn(before).filter((id) => !idsIn(claim).includes(id));
  if (gone.length === 0) return [];
  return [{ path: 'custom_line_delete', value: unique([...asList(claim.custom_line_delete), ...gone]) }];
}

async function change(call: ToolCall, { document, read }: Asked, list: ClaimModification[], keysFirst = false) {
  if (list.length === 0) return tell(document, await readClaimData(), readableClaim);
  const { takes } = document;
  const result = await document.edit(async (before, run) => {
    const changed = await runOutsideEdits(list, before, {
      takes,
      run,
      refuse(failure) {
        throw failure;
      },
      keysFirst,
      read,
    });
    noteAfterEdits(changed.claim);
    const removals = readRemovals(before.claim, changed.claim);
    return removals.length > 0 ? run(changed, removals) : changed;
  });
  call.reportChange(result);
  return tell(document, result, () => readableClaim(result).catch(() => 'success'));
}

/** For values as the engine keeps them. A chat that names one in words is understood all the same. */
function modify(call: ToolCall, asked: Asked) {
  if (isUnreadable(call.param)) return 'Error parsing modifications';
  return change(call, asked, readModifications(valueOf(call.param)), true);
}

function modifyByNames(call: ToolCall, asked: Asked) {
  if (isUnreadable(call.param)) return UNREADABLE_QUERY;
  const given = valueOf(call.param);
  return change(call, asked, readModifications(isRecord(given) ? (given['modifications'] ?? []) : given));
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
function onOpenClaim(work: (call: ToolCall, asked: Asked) => unknown) {
  return async (call: ToolCall) => {
    const document = getOpenDocument();
    if (!document) return call.respond(ERROR);
    call.acknowledge();
    const read = claimsReadAt(document);
    await new Promise<void>((resolve) => setTimeout(resolve, TOGETHER_MS));
    try {
      call.respond(await work(call, { document, read }));
    } catch (failure) {
      // The chat can't be told which name is unknown, or fits several records. An earlier remark would pass for the reason.
      if (failure instanceof UnknownValueError) showToast(failure.message, 'long');
      else toast.hide();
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
  [
    'get_human_readable_claim_data',
    onOpenClaim(async (_call, { document }) => tell(document, await readClaimData(), readableClaim)),
  ],
  [
    'get_document_engine_claim_data',
    onOpenClaim(async (_call, { document }) => tell(document, await readClaimData(), compactClaimData)),
  ],
]);

/** A tool that the client doesn't know gets no answer. */
export async function runTool(name: unknown, call: ToolCall): Promise<void> {
  await TOOLS.get(name)?.(call);
}
