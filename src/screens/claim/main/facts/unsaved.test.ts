/*
 * Checks what counts as input that the server doesn't have yet. One half asks whether leaving the
 * screen would lose something, for owners, approvers and readers. The other half reloads a claim
 * and looks at which local entries are laid over the fetched one. Both set the open claim against
 * savedClaim in the screen's state.
 */
import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import type { ClaimRouteParams } from '../screen/state';
import { testScreen } from '../screen/testScreen';
import { mayLoseInput, withUnsaved } from './unsaved';

/**
 * Without edits the open claim must be the very object that is saved: hasUnsavedEntries compares
 * the two by identity, so even an equal copy would count as a change.
 */
function edited(savedClaim: ClaimHeader, edits: ClaimHeader, params?: ClaimRouteParams) {
  const isEdited = Object.keys(edits).length > 0;
  const screen = testScreen({ claim: isEdited ? { ...savedClaim, ...edits } : savedClaim }, params);
  screen.setState({ savedClaim });
  return screen;
}

const saved: ClaimHeader = { status: 'incomplete', description: 'Old', claim_line: [{ receipt_amount: 1 }] };
const edits: ClaimHeader = { description: 'Mine', claim_line: [{ receipt_amount: 2 }] };

const approver = { ApproveFlag: true, pathId: 1 };

// Each row gives the saved claim, the edits laid over it, the route's parameters and whether
// leaving asks. A draft asks even when untouched, while submitted claims need a change. The
// related document gets a draft's status through its edits, and still doesn't ask.
it.each<[string, ClaimHeader, ClaimHeader, ClaimRouteParams, boolean]>([
  ['a draft', saved, {}, {}, true],
  ['a submitted claim', { status: 'submitted' }, {}, {}, false],
  ['a modification', { status: 'submitted', path_status: 'modifying' }, {}, {}, false],
  ['a modification with a change', { status: 'submitted', path_status: 'modifying' }, edits, {}, true],
  ['a submitted revision', { status: 'approved', new_version: { revision_status: 'submitted' } }, {}, {}, false],
  ['an approver who has only read', { status: 'submitted' }, {}, approver, false],
  ['an approver who has edited', { status: 'submitted' }, edits, approver, true],
  ['a related document', {}, saved, { ...approver, RelatedViewOnly: true }, false],
])('whether leaving asks first: %s', (_name, claim, changes, params, asks) => {
  expect(mayLoseInput(edited(claim, changes, params))).toBe(asks);
});

it('asks an owner before files for an answer are dropped', () => {
  store.dispatch(updateUserDataAction({ user_id: 1 }));
  // The question is put to user 1, who was made the current user just before.
  const asked: ClaimHeader = { status: 'submitted', workflow: [{ user_id: 1, status: 'answering' }] };
  const asks = (changes: ClaimHeader) => mayLoseInput(edited(asked, changes));
  expect([asks({}), asks({ attachments: [{ attachment_url: 'a' }] })]).toEqual([false, true]);
});

it('asks before a typed answer is dropped, until its question is answered', () => {
  const asksAt = (status: 'answering' | 'answered') => {
    // The claim itself has no edits, so only the note decides. It is kept under the path_id of its
    // workflow step, here 4.
    const screen = edited({ status: 'submitted', workflow: [{ path_id: 4, sequence_num: 1, status }] }, {});
    screen.setState({ answer_note_hash: { 4: 'It was raining.' } });
    return mayLoseInput(screen);
  };
  // The note is still in the state in the second case, but hasUnsentAnswer counts it only while
  // the step is answering.
  expect([asksAt('answering'), asksAt('answered')]).toEqual([true, false]);
});

// Each row gives the saved claim, the open one, the one fetched and the one expected. The two
// revision rows differ in what was fetched: where new_version has changed on the server since the
// save, the server's wins, and where it is still as saved, the local one stays.
it.each<[string, ClaimHeader, ClaimHeader, ClaimHeader, ClaimHeader]>([
  [
    'what was entered, and lays it over the rest',
    { description: 'Old', note: 'Old' },
    { description: 'Mine', note: 'Old' },
    { description: 'Theirs', note: 'Theirs' },
    { description: 'Mine', note: 'Theirs' },
  ],
  ['what was emptied', { description: 'Old' }, {}, { description: 'Old' }, {}],
  [
    'a claim reopened here',
    { status: 'rejected' },
    { status: 'incomplete' },
    { status: 'rejected' },
    { status: 'incomplete' },
  ],
  [
    'nothing of it once that was submitted',
    { status: 'rejected' },
    { status: 'incomplete', note: 'Mine' },
    { status: 'submitted' },
    { status: 'submitted' },
  ],
  [
    'a revision begun here, until the server knows it',
    { status: 'approved' },
    { status: 'approved', new_version: { revision_status: 'incomplete' } },
    { status: 'approved', new_version: { revision_status: 'incomplete', revision_id: 4 } },
    { status: 'approved', new_version: { revision_status: 'incomplete', revision_id: 4 } },
  ],
  [
    'a rejected revision taken up again here, until the server has it',
    { status: 'approved', new_version: { revision_status: 'rejected' } },
    { status: 'approved', new_version: { revision_status: 'incomplete' } },
    { status: 'approved', new_version: { revision_status: 'rejected' } },
    { status: 'approved', new_version: { revision_status: 'incomplete' } },
  ],
])('a reload keeps %s', (_name, savedClaim, claim, fetched, shown) => {
  const screen = testScreen({ claim });
  screen.setState({ savedClaim });
  // An emptied field comes back as a key with the value undefined, which toEqual takes as equal to
  // a missing key.
  expect(withUnsaved(screen, fetched)).toEqual(shown);
});
