/*
 * Pins down how existing links and followers count against the limits of a document type, and how
 * a press changes the selection. Each table row overrides a small default setup, and the expected
 * boolean says whether one more link still fits.
 */
import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { HeaderType } from '@contract/config';
import { isClaimLinkAvailable, selectionAfter, type Linking } from './readLimits';

/**
 * The type of the open document, one whose documents can be linked severally, and one that is
 * linked alone.
 */
const [OPEN, MANY, ONE] = [12, 1, 2];
const of = (header_type_id: number, header_id: number): ClaimHeader => ({ header_type_id, header_id });

interface Case {
  claim?: ClaimHeader;
  limits?: Pick<HeaderType, 'claim_link_num' | 'request_link_num'>;
  selected?: ClaimHeader[];
  candidate?: ClaimHeader;
}

/**
 * The same limits go to the open type and to MANY, so a case can test either side's limit; ONE has
 * none.
 */
const linking = ({ claim, limits, selected = [] }: Case): Linking => ({
  claim: { header_type_id: OPEN, ...claim },
  misc: {
    precedingHeaderTypes: [
      { type_id: MANY, link_type: 'MH' },
      { type_id: ONE, link_type: 'H' },
    ],
  },
  types: { [OPEN]: { ...limits }, [MANY]: { ...limits }, [ONE]: {} },
  selected,
});

const linked = { link_header_id: 5 };
/**
 * The type id is a string here while documents carry the number 12, so the two have to match
 * across types.
 */
const onePerType = { header_type_id_and_num: [{ exp_type_id: '12', request_link_num: 1 }] };

// Links to the same document count once: header and line both pointing to 5 make one of two, but 5
// and 6 make two. With two selected, the header link counts beside each, giving 4 of 4, where a
// distinct count would give 3 and leave room. The advance line uses up nothing of its limit of 1.
it.each<[string, Case, boolean]>([
  ['a type without a configuration', { candidate: of(99, 9) }, false],
  ['a limit of 0', { limits: { claim_link_num: 0 } }, false],
  [
    'one follower at both levels',
    { limits: { claim_link_num: 2 }, candidate: { linked_header: [of(3, 7)], linked_line: [of(3, 7)] } },
    true,
  ],
  ['one link of two', { limits: { request_link_num: 2 }, claim: { ...linked, claim_line: [linked] } }, true],
  ['two links of two', { limits: { request_link_num: 2 }, claim: { ...linked, link_header_list: [6] } }, false],
  [
    'a repayment',
    { limits: { request_link_num: 1 }, claim: { claim_line: [{ ...linked, internal_type: 'advance' }] } },
    true,
  ],
  [
    'the header beside each selected',
    { limits: { request_link_num: 4 }, claim: linked, selected: [of(MANY, 1), of(MANY, 2)] },
    false,
  ],
  ['a header that is being replaced', { limits: { request_link_num: 2 }, claim: linked, selected: [of(ONE, 1)] }, true],
  ['a follower of the same type', { candidate: { ...onePerType, linked_line: [of(OPEN, 7)] } }, false],
  ['a follower of another type', { candidate: { ...onePerType, linked_line: [of(3, 7)] } }, true],
])('counts %s', (_name, given, isAvailable) => {
  // The candidate is document 9 of type MANY unless the case replaces its type or adds followers.
  expect(isClaimLinkAvailable(linking(given), { ...of(MANY, 9), ...given.candidate })).toBe(isAvailable);
});

it('toggles documents of which several can be linked, and keeps one of the others alone', () => {
  const [first, second, single] = [of(MANY, 1), of(MANY, 2), of(ONE, 3)];
  const press = (inTab: ClaimHeader[], document: ClaimHeader) => selectionAfter(linking({}), inTab, document);
  expect(press([first], second)).toEqual([first, second]);
  expect(press([first, second], first)).toEqual([second]);
  expect(press([first], single)).toEqual([single]);
  // Pressing the single choice again keeps it instead of clearing it.
  expect(press([single], single)).toEqual([single]);
});
