/*
 * Checks what mergeUnsaved gives back when a claim is fetched anew while entries made here are
 * still unsaved. Each screen holds the claim as edited, and setState gives it the last saved claim
 * as the base, so that the fetched claim can be compared with both. The merged claim is checked
 * throughout, and the warning wherever others have changed the claim too.
 */
import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { ColumnSet } from '@contract/columns';
import { translations } from '@/i18n';
import { testScreen } from '../screen/testScreen';
import { mergeUnsaved } from './reloaded';

// The warnings are matched by their English wording, so the language is set before any of them is
// built.
translations.setLanguage('en_US');

function columns(titles: Record<string, string>, read_only: 'Y' | 'N' = 'N'): ColumnSet {
  const hash = Object.entries(titles).map(([application_column_name, end_user_column_name]) => [
    application_column_name,
    { application_column_name, end_user_column_name, column_type: 'text', enabled_flag: 'Y', read_only },
  ]);
  return { list: Object.keys(titles), hash: Object.fromEntries(hash) };
}

/**
 * claim_amount is read-only and so not among the columns that people enter: a conflict in it gets
 * no title and raises no warning.
 */
const config = {
  columns: columns({ description: 'Subject' }),
  claim_line: [
    { columns: columns({ receipt_amount: 'Amount' }) },
    { columns: columns({ claim_amount: 'Total' }, 'Y') },
  ],
};
const line = { line_id: 1, receipt_amount: 1, claim_amount: 1 };
const saved: ClaimHeader = { status: 'incomplete', description: 'Old', claim_line: [line] };
const edits: ClaimHeader = { description: 'Mine', claim_line: [{ ...line, receipt_amount: 2, claim_amount: 2 }] };

// In the row on what is worked out, claim_amount was 1 when saved, is 2 here and 3 as fetched.
// That is contested and the 2 stays, yet nothing is told. Once the claim is submitted, even
// uncontested entries are named, as all of them are dropped.
it.each<[string, ClaimHeader, ClaimHeader, RegExp?]>([
  ['outlives new rule results', { val_rule_result: [{ exception_level: 1 }] }, edits],
  ['and the marks of another engine run', { claim_line: [{ ...line, '_DE:index': 7 }] }, edits],
  [
    'stays where others have changed it too, and the user is told',
    { description: 'Theirs' },
    edits,
    /elsewhere.*\nSubject$/,
  ],
  [
    'outlives the deletion of its line, which the user is told of',
    { claim_line: [] },
    { description: 'Mine', claim_line: [{ receipt_amount: 2 }] },
    /elsewhere.*\nDetails 2\.00$/,
  ],
  ['but not of what is worked out', { claim_line: [{ ...line, claim_amount: 3 }] }, edits],
  ['has no place in a claim that has moved on', { status: 'submitted' }, {}, /could not be kept:\nSubject\nAmount$/],
])('what was entered %s', (_name, news, kept, warning) => {
  const screen = testScreen({ claim: { ...saved, ...edits }, config });
  screen.setState({ savedClaim: saved });
  const merged = mergeUnsaved(screen, { claim: { ...saved, ...news }, config });
  // Later spreads win: the news replaces what was saved, and what must be kept replaces the news.
  expect(merged.claim).toMatchObject({ ...saved, ...news, ...kept });
  expect(merged.warning ?? '').toMatch(warning ?? /^$/);
});

it("an approver's entries outlast the decision of another one", () => {
  const submitted: ClaimHeader = { ...saved, status: 'submitted' };
  const screen = testScreen({ claim: { ...submitted, ...edits }, config }, { ApproveFlag: true });
  screen.setState({ savedClaim: submitted });
  const fetched: ClaimHeader = { ...submitted, status: 'preapproved' };
  expect(mergeUnsaved(screen, { claim: fetched, config }).claim).toMatchObject({ status: 'preapproved', ...edits });
});

// Without a third value the server's revision is expected as it stands. The submitted one is taken
// with the whole fetched claim, since a plain merge would keep the status entered here.
it.each<[string, ClaimHeader['new_version'], ClaimHeader['new_version']?]>([
  ['outlasts a reload before it has arrived', undefined, { revision_status: 'incomplete' }],
  ['takes over the id that it has got', { revision_id: 7, revision_status: 'incomplete' }],
  ['is no draft any more once it has been submitted', { revision_id: 7, revision_status: 'submitted' }],
])('a revision %s', (_name, stored, kept = stored) => {
  const approved: ClaimHeader = { ...saved, status: 'approved' };
  const revised: ClaimHeader = { ...approved, new_version: { revision_status: 'incomplete' } };
  const screen = testScreen({ claim: revised, config });
  screen.setState({ savedClaim: approved });
  // The revision has been sent but not read back, so it counts as a second base beside the
  // approved claim.
  const merged = mergeUnsaved(screen, { claim: { ...approved, new_version: stored }, config }, [revised]);
  expect(merged).toEqual({ claim: { ...approved, new_version: kept } });
});
