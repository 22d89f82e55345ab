/** The claim as it has been fetched anew, under what was entered here and isn't saved. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader, LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { DocumentConfig, DocumentEngineResult } from '@contract/engine';
import { claimChangable, claimInApproval, getClaimTempStatus } from '@/common/claim/status';
import { isColumnChangable, isColumnShown, listColumns } from '@/common/columns/definition';
import { DocumentLinePathEnum } from '@/common/enums';
import { joinTexts } from '@/common/format';
import { asNumber, asRecords, isNonEmptyText } from '@/common/json';
import { unique } from '@/common/lists';
import { t, type TextKey } from '@/i18n';
import type { ClaimView } from '../screen/types';
import { describeLine, getLineBlockByPath, getLineTitle } from './document';
import { ORIGINS } from './identity';
import { withEngineIds, withStoredIds } from './knownLines';
import { mergeClaims, type Entry } from './merge';
import { isUpForChanges } from './rights';

/** Submitted, decided on or modified since: what was entered before no longer fits in. */
function hasMovedOn(view: ClaimView, fetched: ClaimHeader): boolean {
  const { savedClaim } = view.state;
  const now = getClaimTempStatus(fetched);
  function isAsIn(claim: ClaimHeader) {
    const status = getClaimTempStatus(claim);
    return status === now || [claimChangable, claimInApproval].some((isIn) => isIn(status) && isIn(now));
  }
  // The user may have reopened a rejected claim, or begun to revise an approved one.
  if (!isAsIn(savedClaim) && !isAsIn(view.claim)) return true;
  return isUpForChanges(view, savedClaim) && !isUpForChanges(view, fetched);
}

/** The columns that people fill in, whichever line of the list has them. */
function enteredColumns(configs: readonly DocumentConfig[], path?: LinePath): ColumnDefinition[] {
  const sets = configs.flatMap((config) => (path ? (config[path] ?? []).map((line) => line.columns) : config.columns));
  return unique(sets)
    .flatMap(listColumns)
    .filter((column) => isColumnShown(column) && isColumnChangable(column));
}

/** What people give the header outside its columns, by the section where it can be seen. */
const PICKED_IN: Record<string, TextKey> = {
  attachments: 'component.attachment',
  approver_list: 'claim.action.workflow',
  sequence_array: 'claim.action.workflow',
  link_header_id: 'claim.action.link_document',
  link_header_list: 'claim.action.link_document',
};

/** By then the route has taken in the approvers that the claim asked for. */
const isOfRoute = (name = '') => PICKED_IN[name] === 'claim.action.workflow';

/** The claim as fetched anew, with what was entered here and isn't saved. */
interface Merged {
  claim: ClaimHeader;
  /** For the user, when others have changed the same, or have left no room for it. */
  warning?: string;
}

type Fetched = Pick<DocumentEngineResult, 'claim' | 'config'>;

function namesIn(view: ClaimView, fetched: Fetched) {
  const columnsOf = (path?: LinePath) => enteredColumns([view.config, fetched.config], path);
  return {
    enteredNames: (path?: LinePath) => columnsOf(path).map((column) => column.application_column_name),
    /** None for what merely follows from other entries. */
    titleOf({ path, line, name }: Entry): Maybe<string> {
      const column = columnsOf(path).find((entry) => entry.application_column_name === name);
      if (column) return column.end_user_column_name;
      if (!path) return name && PICKED_IN[name] && t(PICKED_IN[name]);
      if (name && !ORIGINS.includes(name)) return undefined;
      const title = getLineTitle(view, path, getLineBlockByPath(view, path, asNumber(line?.['type_id'])));
      return joinTexts([title, describeLine(line ?? {})], ' ');
    },
  };
}

/** Names what others have changed too, or what the claim no longer takes. */
export function warningOf(titles: readonly Maybe<string>[], isTooLate: boolean): string | undefined {
  const names = unique(titles.filter(isNonEmptyText));
  const reason = t(isTooLate ? 'Claim.movedOn' : 'Claim.changedElsewhere');
  return names.length > 0 ? [reason, ...names].join('\n') : undefined;
}

type Uploads = readonly ClaimHeader[];

/** `unread` is what was sent since the claim was last read. */
export function mergeUnsaved(view: ClaimView, fetched: Fetched, unread: Uploads = [], own = view.claim): Merged {
  const { enteredNames, titleOf } = namesIn(view, fetched);
  const { claim, entries } = mergeClaims(
    { own, theirs: fetched.claim, bases: [view.state.savedClaim, ...unread] },
    enteredNames,
  );
  const isTooLate = hasMovedOn(view, fetched.claim);
  const told = entries.filter(({ name, isContested }) => (isTooLate ? !isOfRoute(name) : isContested));
  return { claim: isTooLate ? fetched.claim : claim, warning: warningOf(told.map(titleOf), isTooLate) };
}

/** What the server has sent, where each line is still the one that it is here. */
export function withKnownLines(view: ClaimView, stored: ClaimHeader, bases: Uploads): ClaimHeader {
  const { enteredNames } = namesIn(view, { claim: stored, config: view.config });
  return withEngineIds({ own: view.claim, theirs: stored, bases }, enteredNames);
}

/** Whether others have entered or removed something that the claim lacks here. */
export function hasNews(view: ClaimView, fetched: Fetched, unread: Uploads = []): boolean {
  const { enteredNames, titleOf } = namesIn(view, fetched);
  const { claim: joined } = mergeUnsaved(view, fetched, unread);
  const { entries } = mergeClaims({ own: joined, theirs: view.claim, bases: [view.claim] }, enteredNames);
  const lacksLines = (path: LinePath) => asRecords(view.claim[path]).length > asRecords(joined[path]).length;
  return entries.some(titleOf) || Object.values(DocumentLinePathEnum).some(lacksLines);
}

/** What to send of a copy that is being edited: with what others have saved since the claim was last read. */
export function mergeCopy(view: ClaimView, copy: ClaimHeader, fetched: Fetched, unread: Uploads): Merged {
  // The server refuses it, and must not take it for a second submission.
  if (hasMovedOn(view, fetched.claim)) return { claim: copy };
  return mergeUnsaved(view, fetched, unread, copy);
}

/** A copy as it has been sent, with the ids that the server has given its new lines. */
export const asStored = (view: ClaimView, copy: ClaimHeader, sent: ClaimHeader, stored: ClaimHeader): ClaimHeader =>
  withStoredIds(copy, sent, stored, namesIn(view, { claim: sent, config: view.config }).enteredNames);
