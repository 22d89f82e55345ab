/** The whole list as plain data: for each section its heading, its buttons and its rows. */
import { shallowEqual } from 'react-redux';
import type { ClaimActionItem } from '../screen/enums';
import type { ClaimScreen, Heading, Row, Section } from '../screen/types';
import { getActionsList } from './catalogue';

export interface HeadingRow extends Row {
  kind: 'section_heading';
  entry: ClaimActionItem;
  title: string;
  required: boolean;
  /** What the link beside the title shows and hides, if there is one. */
  folds: 'hint' | 'content' | undefined;
  expanded: boolean;
  description: string;
  markdown: boolean;
}

export interface ButtonsRow extends Row {
  kind: 'add_new';
  entry: ClaimActionItem;
}

export interface ClaimList {
  entries: readonly ClaimActionItem[];
  rows: readonly Row[];
}

export const emptyList: ClaimList = { entries: [], rows: [] };

export const isHeading = (row: Row): row is HeadingRow => row.kind === 'section_heading';

function findSection(screen: ClaimScreen, { type }: ClaimActionItem): Section {
  return screen.rooms.find(({ sections }) => sections?.[type])?.sections?.[type] ?? {};
}

export function readButtons(screen: ClaimScreen, entry: ClaimActionItem) {
  const section = findSection(screen, entry);
  return { actions: section.actions?.(screen, entry) ?? [], extraActions: section.extraActions?.(screen, entry) ?? [] };
}

function readHeading(
  screen: ClaimScreen,
  entry: ClaimActionItem,
  { count, required, hint, shrinkable }: Heading,
): HeadingRow {
  const expanded = screen.state.expandSectionList.includes(entry.key);
  const content = shrinkable ? 'content' : undefined;
  return {
    kind: 'section_heading',
    key: `section_${entry.key}`,
    entry,
    title: count ? `${entry.title} (${count})` : entry.title,
    required: Boolean(required),
    folds: hint?.description ? 'hint' : content,
    expanded,
    description: expanded ? (hint?.description ?? '') : '',
    markdown: Boolean(hint?.markdown),
  };
}

export function readSection(screen: ClaimScreen, entry: ClaimActionItem): Row[] {
  const section = findSection(screen, entry);
  const { actions, extraActions } = readButtons(screen, entry);
  const buttons: ButtonsRow = { kind: 'add_new', key: `section_action_${entry.key}`, entry };
  return [
    readHeading(screen, entry, section.heading?.(screen, entry) ?? {}),
    ...(section.leadingRows?.(screen, entry) ?? []),
    ...(actions.length + extraActions.length > 0 ? [buttons] : []),
    ...(section.rows?.(screen, entry) ?? []),
  ];
}

/** `next`, with each item that equals the one in its place before replaced by that; `before` itself if all do. */
function keepUnchanged<Item extends object>(before: readonly Item[], next: readonly Item[]): readonly Item[] {
  const kept = next.map((item, index) => {
    const old = before[index];
    return old && shallowEqual(old, item) ? old : item;
  });
  return kept.length === before.length && kept.every((item, index) => item === before[index]) ? before : kept;
}

/** What has not changed since `before` keeps its identity, so an edit that adds or changes no row draws no list. */
export function readList(screen: ClaimScreen, before: ClaimList): ClaimList {
  const entries = keepUnchanged(before.entries, getActionsList(screen));
  const rows = keepUnchanged(
    before.rows,
    entries.flatMap((entry) => readSection(screen, entry)),
  );
  return entries === before.entries && rows === before.rows ? before : { entries, rows };
}
