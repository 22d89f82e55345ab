import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import type { ClaimRouteParams } from '../screen/state';
import { testScreen } from '../screen/testScreen';
import { getEditsToKeep, mayLoseInput } from './unsaved';

function edited(savedClaim: ClaimHeader, edits: ClaimHeader, params?: ClaimRouteParams) {
  const screen = testScreen({ claim: { ...savedClaim, ...edits } }, params);
  screen.setState({ savedClaim });
  return screen;
}

const saved: ClaimHeader = { status: 'incomplete', description: 'Old', claim_line: [{ receipt_amount: 1 }] };
const edits: ClaimHeader = { description: 'Mine', claim_line: [{ receipt_amount: 2 }] };

it.each<[string, ClaimHeader, ClaimHeader]>([
  ['all edits outlive new rule results', { val_rule_result: [{ exception_level: 1 }] }, edits],
  ['and the marks of another engine run', { claim_line: [{ receipt_amount: 1, '_DE:id': 'x' }] }, edits],
  ['the server wins a field that both have changed', { description: 'Theirs' }, { claim_line: edits.claim_line }],
  ['and every field of a claim that has moved on', { status: 'submitted' }, {}],
])('at a reload, %s', (_name, news, kept) => {
  expect(getEditsToKeep(edited(saved, edits), { ...saved, ...news })).toEqual(kept);
});

it('puts the ids that an unread upload has got under what was entered since', () => {
  const [taxi, hotel] = [{ attachment_url: 'taxi.pdf' }, { attachment_url: 'hotel.pdf' }];
  const [old, first, second] = [
    { '_DE:id': 'a', line_id: 1 },
    { '_DE:id': 'b', attachments: [taxi] },
    { '_DE:id': 'c' },
  ];
  const sent: ClaimHeader = { description: 'Sent', attachments: [hotel], claim_line: [old, first, second] };
  const fetched: ClaimHeader = {
    description: 'Sent',
    attachments: [{ ...hotel, attachment_id: 8 }],
    claim_line: [{ line_id: 2, attachments: [{ ...taxi, attachment_id: 7 }] }, { line_id: 1 }, { line_id: 3 }],
  };
  const screen = edited(
    { claim_line: [old] },
    {
      ...sent,
      description: 'Mine',
      attachments: [{ ...hotel, attachment_type_id: 2 }],
      claim_line: [{ '_DE:id': 'd' }, { ...second, comments: 'Mine' }, first],
    },
  );
  expect(getEditsToKeep(screen, fetched, sent)).toEqual({
    description: 'Mine',
    attachments: [{ ...hotel, attachment_type_id: 2, attachment_id: 8 }],
    claim_line: [
      { '_DE:id': 'd' },
      { ...second, comments: 'Mine', line_id: 3 },
      { ...first, line_id: 2, attachments: [{ ...taxi, attachment_id: 7 }] },
    ],
  });
  // The upload has never arrived.
  expect(getEditsToKeep(screen, { claim_line: [old] }, sent)).toEqual(screen.claim);
});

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
