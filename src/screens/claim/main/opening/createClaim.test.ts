import { expect, it } from 'vitest';
import { splitIntoBatches } from '@/common/claim/batches';
import { testScreen } from '../screen/testScreen';
import { generateInitClaimData } from './createClaim';

it.each([
  [{ expense_ids: '12,13', trans_serial_ids: '' }, { expense_ids: [12, 13] }],
  [
    { asr_header: '{"description":"Trip"}', linking_header_id: 4 },
    { init_claim: { description: 'Trip' }, linking_header_id: 4 },
  ],
  [{ asr_header: '{broken', init_modifications: '[]', linking_ledger_id: [] }, {}],
])('reads the creation data %j', (props, expected) => {
  const screen = testScreen({}, { headerTypeId: 11, createProps: JSON.stringify(props) });
  expect(generateInitClaimData(screen)).toEqual({ header_type_id: 11, ...expected });
});

it('ends a batch of initial edits wherever a line is appended', () => {
  const [append, fill] = [{ path: 'claim_line/__NEXT__/type_id' }, { path: 'claim_line/__LAST__/comments' }];
  expect(splitIntoBatches([append, fill, append])).toEqual([[append], [fill, append]]);
});
