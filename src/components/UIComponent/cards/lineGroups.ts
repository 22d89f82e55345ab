/** The order in which claim lines are listed, and the groups that they form. Advance lines are listed elsewhere. */
import type { Maybe, UnknownRecord } from '@contract/base';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { HeaderType } from '@contract/config';
import { ApprovalLineSortBy, getSummarizeClaimLine, SummarizeClaimLine } from '@/common/enums';
import { asNumber, asText } from '@/common/json';
import { LineContainerBorderMarginEnum, type LineContainerProps } from './cardProps';

export interface LineEntry {
  /** The line's position in the document's `claim_line`. */
  index: number;
  line: ClaimLine;
  groupKey: string;
  /** The line belongs to no group and gets no header band. */
  abstractFlag: boolean;
}

export interface LineSection {
  sortedFormatLines: LineEntry[];
  /** The `index` of each entry that ends a run. */
  lastSectionItemIndexes: number[];
}

const LAST = Number.MAX_SAFE_INTEGER;

function groupKeyOf(line: ClaimLine, summarize: SummarizeClaimLine): string | undefined {
  const { type_id, expense_id, receipt_date } = line;
  if (summarize === SummarizeClaimLine.Type && type_id) return String(type_id);
  if (summarize === SummarizeClaimLine.DateType && type_id) return `${type_id}_${receipt_date || '--------'}`;
  if (summarize === SummarizeClaimLine.Expense && expense_id) return String(expense_id);
  return undefined;
}

function toEntries(lines: Maybe<readonly ClaimLine[]>, summarize: SummarizeClaimLine): LineEntry[] {
  return (lines ?? []).flatMap((line, index) => {
    if (line.internal_type === 'advance') return [];
    const key = groupKeyOf(line, summarize);
    return { index, line, groupKey: key ?? asText(line['_DE:id']), abstractFlag: key === undefined };
  });
}

function inOneGroup(one: LineEntry | undefined, other: LineEntry | undefined): boolean {
  return one?.abstractFlag === false && other?.abstractFlag === false && one.groupKey === other.groupKey;
}

function toSection(entries: LineEntry[]): LineSection {
  const ends = entries.filter((entry, position) => {
    const next = entries[position + 1];
    return next ? !inOneGroup(entry, next) : !entry.abstractFlag;
  });
  return { sortedFormatLines: entries, lastSectionItemIndexes: ends.map((entry) => entry.index) };
}

/** Lines in the order in which they were saved, those of one expense together. Unsaved lines come last. */
export function getSortedClaimLineSection(lines: Maybe<readonly ClaimLine[]>): LineSection {
  const entries = toEntries(lines, SummarizeClaimLine.Expense);
  const maxLineId = entries.reduce((most, { line }) => Math.max(most, line.line_id ?? 0), 0);
  const isSaved = ({ line }: LineEntry) => typeof line.line_id === 'number';
  const placeOf = ({ line, index }: LineEntry) => line.line_id ?? index + maxLineId;

  // An expense stands where its anchor does: the earliest of the last run of its saved, or of its unsaved, lines.
  const anchors = new Map<string, LineEntry>();
  for (const entry of entries.filter(({ abstractFlag }) => !abstractFlag)) {
    const anchor = anchors.get(entry.groupKey);
    if (!anchor || isSaved(anchor) !== isSaved(entry) || placeOf(entry) < placeOf(anchor))
      anchors.set(entry.groupKey, entry);
  }

  const sectionOf = (entry: LineEntry) => {
    if (entry.abstractFlag) return placeOf(entry);
    return isSaved(entry) ? placeOf(anchors.get(entry.groupKey) ?? entry) : LAST;
  };
  const itemOf = ({ abstractFlag, line }: LineEntry) => (abstractFlag ? LAST : (line.line_id ?? LAST));
  return toSection(entries.sort((one, other) => sectionOf(one) - sectionOf(other) || itemOf(one) - itemOf(other)));
}

function sortValueOf({ line }: LineEntry, sortBy: Maybe<string>): number {
  if (sortBy === ApprovalLineSortBy.DateAsc) return asNumber(line.receipt_date) ?? 0;
  if (sortBy === ApprovalLineSortBy.AmountDesc) return -(asNumber(line.receipt_amount) ?? 0);
  return 0;
}

/** Sorts the lines, then gathers each group at the place of its first member. */
export function getGroupClaimLineSection(
  lines: Maybe<readonly ClaimLine[]>,
  summarize: SummarizeClaimLine,
  sortBy?: Maybe<string>,
): LineSection {
  const sorted = toEntries(lines, summarize).sort(
    (one, other) => sortValueOf(one, sortBy) - sortValueOf(other, sortBy),
  );
  const groups = new Map<string | LineEntry, LineEntry[]>();
  for (const entry of sorted) {
    const key = entry.abstractFlag ? entry : entry.groupKey;
    const group = groups.get(key);
    if (group) group.push(entry);
    else groups.set(key, [entry]);
  }
  return toSection([...groups.values()].flat());
}

export interface LineArrangement {
  summarize: SummarizeClaimLine;
  sortBy: string;
}

/** An approver at work chooses how lines are grouped and sorted; everybody else sees them by expense, or as they come. */
export function readArrangement(type: Maybe<HeaderType>, ofApprover?: Maybe<UnknownRecord>): LineArrangement {
  return {
    summarize: getSummarizeClaimLine(asText(ofApprover?.['summarize_claim_line']), type?.split_flag),
    sortBy: asText(ofApprover?.['mobile_approval_line_sort_by']),
  };
}

/** The claim with its lines in the order in which they are listed. */
export function asListed(claim: ClaimHeader, { summarize, sortBy }: LineArrangement): ClaimHeader {
  const advances = claim.claim_line?.filter(({ internal_type }) => internal_type === 'advance') ?? [];
  const { sortedFormatLines } = getGroupClaimLineSection(claim.claim_line, summarize, sortBy);
  return { ...claim, claim_line: [...sortedFormatLines.map(({ line }) => line), ...advances] };
}

export interface PlacedLine extends LineEntry {
  frame: Pick<LineContainerProps, 'borderMarginStyle' | 'showSeparator'>;
  /** All lines of the group, on the entry that opens it and so carries its header band. */
  groupLines?: ClaimLine[];
}

/** Works out how each card of a section joins its neighbours. */
export function placeLines({ sortedFormatLines: entries, lastSectionItemIndexes }: LineSection): PlacedLine[] {
  const { Full, Header, Body, Footer } = LineContainerBorderMarginEnum;
  const ends = new Set(lastSectionItemIndexes);
  const members = new Map<string, ClaimLine[]>();
  return entries.map((entry, position) => {
    if (entry.abstractFlag) return { ...entry, frame: { borderMarginStyle: Full, showSeparator: false } };
    const groupLines = members.get(entry.groupKey) ?? [];
    members.set(entry.groupKey, groupLines);
    groupLines.push(entry.line);

    const continues = !ends.has(entry.index);
    if (inOneGroup(entries[position - 1], entry)) {
      return { ...entry, frame: { borderMarginStyle: continues ? Body : Footer, showSeparator: continues } };
    }
    return { ...entry, groupLines, frame: { borderMarginStyle: continues ? Header : Full, showSeparator: continues } };
  });
}
