/*
 * Checks the rules behind the ledger list, the cards and the history: which document types can be
 * started, which ledger lines are blocked, how a ledger is described and what a history record
 * shows. Most cases are table rows that vary one thing against a common base.
 */
import { expect, it } from 'vitest';
import type { LedgerConfig } from '@contract/api/ledgers';
import type { HeaderType, KeyedList } from '@contract/config';
import { getLedgerItemProps } from '@/components/UIComponent/cards/ledgerCards';
import { translations } from '@/i18n';
import { readLineColumns, readSummary } from './history/readHistory';
import { readBlockedLineIds, readStartableTypes, type LedgerListMode, type Segment } from './list/readList';

// The expected texts below are English, so the language is fixed before any test runs.
translations.setLanguage('en_US');

const creatable = { enabled: 'Y', staff_flag: 'Y' } as const;
/**
 * Type 4 exists but users may not create it.
 */
const types: KeyedList<HeaderType> = {
  list: [1, 2, 3, 4],
  hash: Object.fromEntries(
    [1, 2, 3, 4].map((type_id) => [type_id, { ...creatable, type_id, allow_user_created: type_id === 4 ? 'N' : 'Y' }]),
  ),
};
/**
 * Id 9 has no type at all and 4 can't be created, so neither turns up in any expected list.
 */
const ledger_setup = {
  ledger_document_type: 1,
  create_ledger_header_types: [2, 4, 9],
  update_paid_amount_document_type: [2],
  enabled_ledger_change: 'Y' as const,
  change_ledger_document_types: [3],
};

// Each row overrides part of an incomplete payment header of the user's own. Shared ledgers can
// just be paid, lines can't be changed, and complete ones can't be paid. Switching changes off
// empties the last list even though type 3 is still set up.
it.each<[string, Partial<LedgerConfig>, Partial<Segment>, number[][]]>([
  ['own headers', {}, {}, [[1], [2], [3]]],
  ['a lease', { ledger_type: 'lease_contract' }, {}, [[2], [2], [3]]],
  ['shared ones', {}, { tab: 'shared' }, [[], [2], []]],
  ['lines', {}, { level: 'line' }, [[1], [2], []]],
  ['complete ones', {}, { status: 'complete' }, [[1], [], [3]]],
  ['changes switched off', { ledger_setup: { ...ledger_setup, enabled_ledger_change: 'N' } }, {}, [[1], [2], []]],
  ['no setup', { ledger_setup: undefined }, {}, [[], [], []]],
])('offers to create, pay and change: %s', (_name, config, segment, ids) => {
  const offered = readStartableTypes(
    { id: 1, ledger_type: 'payment', ledger_setup, ...config },
    { tab: 'me', level: 'header', status: 'incomplete', ...segment },
    types,
  );
  // The lists are compared by position, so the result has to keep its keys in the order create,
  // pay, change.
  expect(Object.values(offered).map((list) => list.map(({ type_id }) => type_id))).toEqual(ids);
});

// In the claim's own lines, link 1 with flag U stays free while 2 and 3 are blocked. In the third
// argument U blocks as well, and line_c differs from line by leaving 5, flagged C, free. Mode all
// blocks nothing.
it.each<[LedgerListMode, number[]]>([
  ['line', [2, 3, 4, 5]],
  ['line_c', [2, 3, 4]],
  ['all', []],
])('in mode %s blocks the ledger lines %j', (mode, ids) => {
  const linking = (...flags: [number, string][]) => ({
    link_ledger_lines: flags.map(([ledger_line_id, change_flag]) => ({ ledger_line_id, change_flag })),
  });
  // The empty object stands for a claim line without links, which has to be accepted.
  const claim = { claim_line: [linking([1, 'U'], [2, 'C']), linking([3, 'D']), {}] };
  expect([...readBlockedLineIds(mode, claim, linking([4, 'U'], [5, 'C']))]).toEqual(ids);
});

// A completion time replaces the creation time. The pending 1200.5 is what gets shown, not the 9
// of pay_amount. A blank currency leaves just the date, and a missing pay_amount removes the
// description altogether.
it.each<[object, RegExp]>([
  [{ complete_datetime: new Date(2025, 5, 3, 9).getTime() }, /^2025-06-03 09:00, Paid\(pending\): 1,200.50 CNY$/],
  [{ pay_currency: '' }, /^2025-01-02 08:00$/],
  [{ pay_amount: undefined }, /^$/],
])('describes a ledger with %j', (more, text) => {
  const amounts = { pay_amount: 9, remaining_amount: 0, pending_amount: 1200.5, pay_currency: 'CNY' };
  // Dates are built in local time with months counted from zero, so 5 above means June and 0 here
  // January.
  const ledger = { id: 1, ledger_config_id: 1, creation_date: new Date(2025, 0, 2, 8).getTime(), ...amounts, ...more };
  expect(getLedgerItemProps(ledger, types).formulaDescription?.description ?? '').toMatch(text);
});

it('shows of a history record only what it can name', () => {
  const users = { hash: { 12: { user_id: 12, full_name: 'Bob' } } };
  const texts = (created_by: string, change_type: string) =>
    readSummary({ created_by, history_data: { change_type } }, users).map(({ text }) => text);
  // The text "12" finds user 12. There are three texts and not four, because a record without
  // comments has no comments row.
  expect(texts('12', 'DELETED')).toEqual(['', 'Invalid', 'Bob']);
  expect(texts('robot', 'X')).toEqual(['', '', '']);

  const list = ['late', 'status', 'project_json', 'hidden', 'early'];
  // Sequence numbers run as text from "10" down to "6", so the numeric order reverses the list.
  // Sorted as text, "10" would come first and late would lead.
  const columns = list.map((name, index) => [
    name,
    {
      application_column_name: name,
      enabled_flag: 'Y',
      hidden_flag: name === 'hidden' ? 'Y' : 'N',
      sequence_num: `${10 - index}`,
    },
  ]);
  expect(
    readLineColumns({ list, hash: Object.fromEntries(columns) }).map((column) => column.application_column_name),
  ).toEqual(['early', 'late']);
});
