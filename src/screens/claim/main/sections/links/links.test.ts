/*
 * Checks how documents are linked to a claim, shown as rows and taken out again. The engine, the
 * document requests and the expense import are mocked, so the tests assert which edits and calls
 * go out and not what an engine makes of them. `misc` gives the document types their link types
 * for all cases. The mocks and the document cache outlive a single test, which is why the engine
 * mock is reset by `playEngine` and the cases use different document ids.
 */
import { expect, it, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentMisc } from '@contract/engine';
import { translations } from '@/i18n';
import { getClaimById } from '@/services/api/documents';
import { modifyClaim } from '@/services/engine';
import { testScreen } from '../../screen/testScreen';
import { autoImportExpenses } from '../imports/actExpenses';
import { takeHostDocument, takeHostDocuments, takeLinks } from './actChange';
import { showLinkDocument } from './actLinks';
import { getUnlinkModification } from './readEdits';
import { readPrecedingRows } from './readRows';

vi.mock('@/services/api/documents');
vi.mock('@/services/engine');
vi.mock('../imports/actExpenses');
translations.setLanguage('en_US');

/**
 * These ids must match the `type_id` values in `misc`, which are index + 1. Type 99 is absent
 * there and stands for a document without a link type.
 */
const [H, HL, L, MH] = [1, 2, 3, 4];
const misc: DocumentMisc = {
  precedingHeaderTypes: (['H', 'HL', 'L', 'MH'] as const).map((link_type, index) => ({
    type_id: index + 1,
    link_type,
  })),
};
const of = (header_type_id: number, header_id: number): ClaimHeader => ({ header_type_id, header_id });

// The paths are compared in order, since the lines have to be cleared from the last to the first.
it.each([
  [H, 7, 'link_header_id link_header'],
  [HL, 7, 'claim_line/2 claim_line/0 link_header_id'],
  [HL, 8, 'claim_line/1'],
  [L, 7, 'claim_line/2 claim_line/0'],
  [MH, 6, 'link_header_list/1'],
  [MH, 9, 'link_header_list/2'],
  [MH, 7, ''],
  [99, 7, ''],
])('unlinks type %i, document %i', (typeId, headerId, paths) => {
  const claim_line = [7, 8, 7].map((link_header_id) => ({ link_header_id }));
  // The list mixes plain ids with an object, and document 9 must still be found at index 2.
  const claim = { link_header_id: 7, link_header_list: [5, 6, { header_id: 9 }], claim_line };
  const edits = getUnlinkModification(claim, misc, of(typeId, headerId));
  expect(edits.map(({ path }) => path).join(' ')).toBe(paths);
});

it('sums up more than five documents, those that it cannot show included', () => {
  const kinds = (link_header_array: ClaimHeader[]) => {
    const link_header_list = link_header_array.map(({ header_id }) => header_id);
    const rows = readPrecedingRows(testScreen({ claim: { link_header_array, link_header_list }, misc }));
    return rows.map(({ kind }) => kind.replace('link_document_', '')).join(' ');
  };
  // The two documents of type 99 get no row of their own but count towards the limit.
  const five = [of(MH, 1), of(99, 2), of(H, 3), of(MH, 4), of(99, 5)];
  // H comes before MH whatever the order of the links: a title and document 3, then a title and
  // documents 1 and 4.
  expect(kinds(five)).toBe('title detail title detail detail');
  // A sixth document passes the limit of five, although only three could be shown.
  expect(kinds([...five, of(99, 6)])).toBe('summary');
});

/**
 * Resets the engine mock and returns a reader for its calls. Read-only runs are filtered out, so
 * only runs that may change the claim are compared.
 */
function playEngine() {
  const run = vi.mocked(modifyClaim);
  run.mockReset();
  // Answers with a copy of the claim it was given and applies no edits.
  run.mockImplementation(async (claim) => ({ claim: { ...claim }, config: {}, misc, engine: {} }) as never);
  return () => run.mock.calls.filter(([, , option]) => !option?.readOnly);
}

it('overrides with the one link only', async () => {
  const runs = playEngine();
  const screen = testScreen({ claim: { status: 'incomplete' }, misc });
  await takeLinks(screen, { LinkDocumentBookFlag: true, linkType: 'H', link_header_id: 7, LinkOverrideFlag: true });
  // The second run carries no edits and no override, so a later link cannot override by accident.
  expect(runs().map(([, edits, option]) => [edits?.length, Boolean(option?.linkOverride)])).toEqual([
    [1, true],
    [0, false],
  ]);
});

it('links the documents of the host in their order, and then imports what was made for them', async () => {
  const runs = playEngine();
  // The header id is the requested id modulo 100, so that 101 and 1 both lead to document 1, while
  // the number still tells which id was asked for.
  vi.mocked(getClaimById).mockImplementation(async (id) => ({ ...of(MH, Number(id) % 100), document_num: `N${id}` }));
  const screen = testScreen({ claim: { status: 'incomplete' }, misc });
  const picks = [
    { header_id: 2, document_id: 102, share_flag: 'Y' },
    { header_id: 1, document_id: 101 },
  ];
  await takeHostDocuments(screen, JSON.stringify(picks));
  expect(runs().map(([, edits]) => edits?.[0]?.value)).toEqual([2, 1]);
  // The shared pick is fetched by its header id 2 and becomes N2; the other by its document id 101
  // and becomes N101.
  expect(autoImportExpenses).toHaveBeenCalledWith(screen, ['N2', 'N101']);
});

it('links the one document of the host, and opens it from the cache until its card tells of a change', async () => {
  const runs = playEngine();
  const stored = { ...of(H, 5), document_id: 105, status: 'submitted', total_amount: 10 } as const;
  const fetch = vi.mocked(getClaimById).mockReset().mockResolvedValue(stored);
  const screen = testScreen({ claim: { status: 'incomplete' }, misc });
  await takeHostDocument(screen, JSON.stringify({ header_id: 5, document_id: 105 }));
  expect(runs()[0]?.[1]).toMatchObject([{ path: 'link_header_id', value: 5 }, { path: 'link_header' }]);

  await showLinkDocument(screen, stored);
  // Still the single request made while linking: opening the unchanged document adds none.
  expect(fetch.mock.calls).toEqual([['105', false]]);
  // A total of 12 no longer agrees with the cached 10, so the document is fetched again.
  await showLinkDocument(screen, { ...stored, total_amount: 12 });
  expect(fetch).toHaveBeenLastCalledWith(105);
});
