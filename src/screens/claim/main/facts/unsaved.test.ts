import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import type { ClaimRouteParams } from '../screen/state';
import { testScreen } from '../screen/testScreen';
import { mayLoseInput } from './unsaved';

function edited(savedClaim: ClaimHeader, edits: ClaimHeader, params?: ClaimRouteParams) {
  const screen = testScreen({ claim: { ...savedClaim, ...edits } }, params);
  screen.setState({ savedClaim });
  return screen;
}

const saved: ClaimHeader = { status: 'incomplete', description: 'Old', claim_line: [{ receipt_amount: 1 }] };
const edits: ClaimHeader = { description: 'Mine', claim_line: [{ receipt_amount: 2 }] };

const approver = { ApproveFlag: true, pathId: 1 };

it.each<[string, ClaimHeader, ClaimHeader, ClaimRouteParams, boolean]>([
  ['a draft', saved, {}, {}, true],
  ['a submitted claim', { status: 'submitted' }, {}, {}, false],
  ['a modification', { status: 'submitted', path_status: 'modifying' }, {}, {}, true],
  ['a revision', { status: 'approved' }, { new_version: { revision_status: 'incomplete' } }, {}, true],
  ['a submitted revision', { status: 'approved', new_version: { revision_status: 'submitted' } }, {}, {}, false],
  ['an approver who has only read', { status: 'submitted' }, {}, approver, false],
  ['an approver who has edited', { status: 'submitted' }, edits, approver, true],
  ['a related document', {}, saved, { ...approver, RelatedViewOnly: true }, false],
])('whether leaving asks first: %s', (_name, claim, changes, params, asks) => {
  expect(mayLoseInput(edited(claim, changes, params))).toBe(asks);
});

it('asks an owner before files for an answer are dropped', () => {
  store.dispatch(updateUserDataAction({ user_id: 1 }));
  const asked: ClaimHeader = { status: 'submitted', workflow: [{ user_id: 1, status: 'answering' }] };
  const asks = (changes: ClaimHeader) => mayLoseInput(edited(asked, changes));
  expect([asks({}), asks({ attachments: [{ attachment_url: 'a' }] })]).toEqual([false, true]);
});

it('asks before a typed answer is dropped, until its question is answered', () => {
  const asksAt = (status: 'answering' | 'answered') => {
    const screen = edited({ status: 'submitted', workflow: [{ path_id: 4, sequence_num: 1, status }] }, {});
    screen.setState({ answer_note_hash: { 4: 'It was raining.' } });
    return mayLoseInput(screen);
  };
  expect([asksAt('answering'), asksAt('answered')]).toEqual([true, false]);
});
