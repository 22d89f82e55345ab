/*
 * Merges small claims with mergeClaims and compares the joined claim and the list of contested
 * places. Each case gives the copy held here, the server's copy and the bases: first what was last
 * saved, then uploads that may or may not have arrived. The first cases cover a plain merge of
 * lines, days, amounts, sub-records and files; the later ones cover recognising lines after an
 * unanswered upload or a replaced expense. The lines at the top are shared by spreading them into
 * changed copies. Expenses passed to noteGrouped are remembered beyond the call, so its place
 * among the expectations matters.
 */
import { describe, expect, it } from 'vitest';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import { noteGrouped } from '@/services/document/expenses';
import { withStoredIds } from './knownLines';
import { mergeClaims } from './merge';

/**
 * The columns that count as entered by a user. Ids, expenses and receipts are left out, though
 * lines may carry them.
 */
const LINE_COLUMNS = ['receipt_amount', 'tax_amount', 'column1', 'receipt_date', 'comments', 'attachments'];
/**
 * With a path it gives the columns of lines, without one those of the header.
 */
const namesIn = (path?: string) => (path ? LINE_COLUMNS : ['description']);

/** What the merge gives, and what both sides have changed. */
function merged(own: ClaimHeader, theirs: ClaimHeader, ...bases: ClaimHeader[]) {
  const { claim, entries } = mergeClaims({ own, theirs, bases }, namesIn);
  // A contested column reads 'claim_line/comments'. A contested whole line has no name, so
  // filter(Boolean) leaves 'claim_line', and a header entry gives its bare name, such as
  // 'description'.
  return [
    claim,
    entries.filter(({ isContested }) => isContested).map(({ path, name }) => [path, name].filter(Boolean).join('/')),
  ];
}

/**
 * taxi and meal are stored lines that have both ids. fresh is new here and has just the engine's
 * id.
 */
const taxi: ClaimLine = { line_id: 1, '_DE:id': 'line-1', receipt_amount: 10, comments: 'Taxi' };
const meal: ClaimLine = { line_id: 2, '_DE:id': 'line-2', receipt_amount: 20 };
const fresh: ClaimLine = { '_DE:id': 'new-1', receipt_amount: 40 };
/**
 * toEqual treats an undefined property like a missing one, so this stands for a line without an
 * engine id.
 */
const hotel: ClaimLine = { line_id: 3, '_DE:id': undefined, receipt_amount: 30 };
/** The engine may count the lines of each claim that it opens. */
const fetchedHotel = { ...hotel, '_DE:id': fresh['_DE:id'] };

describe('lines that have changed here and elsewhere', () => {
  // Each row holds the own lines, the server's lines, the merged lines and the contested places,
  // which default to none.
  it.each<[string, ClaimLine[], ClaimLine[], ClaimLine[], string[]?]>([
    [
      'different lines',
      [{ ...taxi, comments: 'Mine' }, meal],
      [taxi, { ...meal, comments: 'Theirs' }],
      [
        { ...taxi, comments: 'Mine' },
        { ...meal, comments: 'Theirs' },
      ],
    ],
    [
      'different columns of a line',
      [{ ...taxi, comments: 'Mine' }, meal],
      [{ ...taxi, receipt_amount: 11 }, meal],
      [{ ...taxi, comments: 'Mine', receipt_amount: 11 }, meal],
    ],
    [
      'the same to the same',
      [{ ...taxi, comments: 'Both' }, meal],
      [{ ...taxi, comments: 'Both' }, meal],
      [{ ...taxi, comments: 'Both' }, meal],
    ],
    [
      'the same column',
      [{ ...taxi, comments: 'Mine' }, meal],
      [{ ...taxi, comments: 'Theirs' }, meal],
      [{ ...taxi, comments: 'Mine' }, meal],
      ['claim_line/comments'],
    ],
    ['added on both sides', [taxi, meal, fresh], [taxi, meal, fetchedHotel], [taxi, meal, fresh, hotel]],
    [
      'the same receipt added on both sides',
      [taxi, meal, { ...fresh, expense_id: 7 }],
      [taxi, meal, { ...fetchedHotel, expense_id: 7 }],
      [taxi, meal, { ...fresh, expense_id: 7, line_id: 3 }],
      ['claim_line/receipt_amount'],
    ],
    [
      'removed here, another edited there',
      [meal],
      [taxi, { ...meal, comments: 'Theirs' }],
      [{ ...meal, comments: 'Theirs' }],
    ],
    [
      'removed there, another edited here',
      [taxi, { ...meal, comments: 'Mine' }],
      [meal],
      [{ ...meal, comments: 'Mine' }],
    ],
    [
      'edited here, removed there',
      [{ ...taxi, comments: 'Mine' }, meal],
      [meal],
      [{ '_DE:id': 'line-1', receipt_amount: 10, comments: 'Mine' }, meal],
      ['claim_line'],
    ],
    [
      'removed here, edited there',
      [meal],
      [{ ...taxi, comments: 'Theirs' }, meal],
      [meal, { ...taxi, comments: 'Theirs' }],
      ['claim_line'],
    ],
  ])('%s', (_name, own, theirs, lines, conflicts = []) => {
    // The base is taxi and meal in each row, so a line missing on one side was removed there. An
    // edit beats a removal, but is reported: a line edited here and removed there loses its
    // line_id, and one removed here and edited there comes back at the end.
    expect(merged({ claim_line: own }, { claim_line: theirs }, { claim_line: [taxi, meal] })).toEqual([
      { claim_line: lines },
      conflicts,
    ]);
  });
});

it('counts a day of leave once that both sides have added', () => {
  const day = (line_date: string, id: object) => ({ ...id, line_date });
  const [first, mine, theirs] = [
    day('06-01', { line_id: 1 }),
    day('06-02', { '_DE:id': 'new' }),
    day('06-02', { line_id: 2 }),
  ];
  // The two entries for 06-02 share no id, just their date. The merged day keeps line_id 2 from
  // the server and the engine id 'new' from here.
  expect(merged({ time_line: [first, mine] }, { time_line: [first, theirs] }, { time_line: [first] })).toEqual([
    { time_line: [first, { ...theirs, '_DE:id': 'new' }] },
    [],
  ]);
});

it.each<[string, ClaimLine[], ClaimLine[], ...ClaimLine[][]]>([
  ['added on both sides, once in a save without an answer', [fresh], [{ line_id: 5 }], [], [fresh]],
  ['deleted and added again there, edited here', [{ ...taxi, comments: 'Mine' }], [{ line_id: 5 }], [taxi]],
  ['deleted and added again here, edited there', [fresh], [{ ...taxi, comments: 'Theirs' }], [taxi]],
])('claims a receipt once that was %s', (_name, own, theirs, ...bases) => {
  // Expense 7 is put on each line of all versions. It is what ties a bare { line_id: 5 } to the
  // line that is known here.
  const [mine, there, ...before] = [own, theirs, ...bases].map((lines) => ({
    claim_line: lines.map((line) => ({ ...line, expense_id: 7 })),
  }));
  expect(mergeClaims({ own: mine!, theirs: there!, bases: before }, namesIn).claim.claim_line).toHaveLength(1);
});

it('takes no tax that the server has rounded for one that others have changed', () => {
  // The upload holds tax 3.065 and the server gives back 3.07. If that counted as an edit by
  // others, it would show up as a conflict.
  const [saved, sent] = [taxi, { ...taxi, receipt_amount: 50, tax_amount: 3.065 }];
  const theirs = { claim_line: [{ ...sent, tax_amount: 3.07 }] };
  expect(merged({ claim_line: [sent] }, theirs, { claim_line: [saved] }, { claim_line: [sent] })[1]).toEqual([]);
  // Now the line was new when it was sent and has been removed here since. The rounded tax must
  // not bring it back as a line that others have changed.
  const unsaved = { ...sent, line_id: undefined };
  expect(merged({ claim_line: [] }, theirs, {}, { claim_line: [unsaved] })).toEqual([{ claim_line: [] }, []]);
});

it('takes an amount with its tax from one side', () => {
  const [own, theirs] = [
    { ...taxi, tax_code_id: 5, tax_amount: 1 },
    { ...taxi, receipt_amount: 200, comments: 'Theirs' },
  ];
  // The own side changed the tax and the other side the amount. Mixing them would put a tax of 1
  // on an amount of 200, so the own 10 stays with its tax and receipt_amount is contested. The
  // comment is independent and still comes from the other side.
  expect(merged({ claim_line: [own] }, { claim_line: [theirs] }, { claim_line: [taxi] })).toEqual([
    { claim_line: [{ ...own, comments: 'Theirs' }] },
    ['claim_line/receipt_amount'],
  ]);
});

it('joins the members of a sub-record and the files of a list', () => {
  const file = (id: number) => ({ attachment_url: `${id}.pdf`, attachment_id: id });
  const [one, two, three] = [file(1), file(2), file(3)] as const;
  const base = { project_json: { name: 'Old', town: 'Old' }, attachments: [one] };
  // The file 2.pdf has no attachment_id yet, as if its record had not come back from the server.
  const own = { project_json: { name: 'Mine', town: 'Old' }, attachments: [one, { attachment_url: '2.pdf' }] };
  const theirs = { project_json: { name: 'Old', town: 'Theirs' }, attachments: [one, three] };
  expect(merged(own, theirs, base)).toEqual([
    { project_json: { name: 'Mine', town: 'Theirs' }, attachments: [one, { attachment_url: '2.pdf' }, three] },
    [],
  ]);
  // The server's 2.pdf and the own one without an id are the same file by URL, so it stands once
  // and gains attachment_id 2.
  expect(merged(own, { ...base, attachments: [one, two] }, base)[0]).toMatchObject({ attachments: [one, two] });
  // It has come with an expense, and never arrived.
  const sent = { ...base, attachments: [one, three] };
  // The third file is in the upload but not in the stored claim. As the upload never arrived, that
  // is no deletion by others, and the file stays.
  expect(merged(sent, base, base, sent)[0]).toEqual(sent);
});

describe('after an upload of which nobody knows whether it arrived', () => {
  const second: ClaimLine = { '_DE:id': 'new-2', receipt_amount: 50 };
  const since: ClaimLine = { '_DE:id': 'new-3', receipt_amount: 60 };
  const saved = { description: 'Old', claim_line: [taxi] };
  // The upload whose answer is missing. `own` has moved on from it: fresh got a comment, and
  // `since` was added.
  const sent = { description: 'Sent', claim_line: [taxi, fresh, second] };
  const own = { description: 'Sent', claim_line: [taxi, { ...fresh, comments: 'Since' }, second, since] };
  // The server's copy gets another engine id too, so a stored line can't be matched with the one
  // sent by any id, just by its content.
  const asStored = (line: ClaimLine, line_id: number) => ({ ...line, line_id, '_DE:id': `line-${line_id}` });

  it('the lines take over the ids that they have got, in whatever order', () => {
    // The stored lines stand in the other order. The result keeps the order from here, with 7 for
    // fresh and 8 for second, while `since` gets no line_id.
    const theirs = { description: 'Sent', claim_line: [taxi, asStored(second, 8), asStored(fresh, 7)] };
    expect(merged(own, theirs, saved, sent)).toEqual([
      {
        description: 'Sent',
        claim_line: [taxi, { ...fresh, comments: 'Since', line_id: 7 }, { ...second, line_id: 8 }, since],
      },
      [],
    ]);
    expect(merged({ ...own, claim_line: [taxi, fresh] }, theirs, saved, sent)).toEqual([
      { description: 'Sent', claim_line: [taxi, { ...fresh, line_id: 7 }] },
      [],
    ]);
  });

  it('each of two lines is taken for the one that it is closest to', () => {
    // Both lines have the amount 40, and just one has a comment.
    const [plain, noted] = [fresh, { ...second, receipt_amount: 40, comments: 'Return' }];
    const theirs = { claim_line: [asStored(noted, 8), asStored(plain, 7)] };
    const edited = { ...plain, receipt_amount: 45 };
    expect(merged({ claim_line: [edited] }, theirs, {}, { claim_line: [plain, noted] })).toEqual([
      { claim_line: [{ ...edited, line_id: 7 }] },
      [],
    ]);
  });

  it('a line of a later upload, which never arrived, is none that was added elsewhere', () => {
    // The two share the comment 'Taxi' but differ in amount, 50 against 30, so they are alike
    // without being the same line.
    const [typed, other] = [second, hotel].map((line) => ({ ...line, comments: 'Taxi' }));
    const uploads = [{ claim_line: [fresh] }, { claim_line: [fresh, typed!] }];
    const stored = { claim_line: [asStored(fresh, 7), other!] };
    // Both lines stay: typed without a line_id, and the other one behind it under its own. The
    // case is still reported as contested.
    expect(merged(uploads[1]!, stored, {}, ...uploads)).toEqual([
      { claim_line: [{ ...fresh, line_id: 7 }, typed, other] },
      ['claim_line'],
    ]);
  });

  it('a line is known again that others have corrected, as another one of its upload is stored as it was sent', () => {
    const noted = { ...second, comments: 'Return' };
    const corrected = { ...noted, receipt_amount: 55 };
    const sent = { claim_line: [fresh, noted] };
    expect(merged(sent, { claim_line: [asStored(fresh, 7), asStored(corrected, 8)] }, {}, sent)).toEqual([
      { claim_line: [fresh, corrected].map((line, index) => ({ ...line, line_id: 7 + index })) },
      [],
    ]);
  });

  it('a line is told of that others must have deleted, as another one of its upload is stored', () => {
    const [first, both] = [{ claim_line: [fresh] }, { claim_line: [fresh, second] }];
    const stored = { claim_line: [asStored(fresh, 7)] };
    const kept = { claim_line: [{ ...fresh, line_id: 7 }, second] };
    // With a single upload, the stored fresh proves that second arrived as well, so others must
    // have deleted it. It is kept here, but reported.
    expect(merged(both, stored, {}, both)).toEqual([kept, ['claim_line']]);
    // With an earlier upload of fresh alone, the stored claim is explained by that one. second
    // never arrived, so there is nothing to report.
    expect(merged(both, stored, {}, first, both)).toEqual([kept, []]);
  });

  it('what was corrected and deleted after the first try, which arrived, stays so', () => {
    const first = { claim_line: [fresh, second, { ...fresh, '_DE:id': 'new-3', receipt_amount: 60 }] };
    // Since the first try, the second line went from 50 to 90 with a comment, and the third, with
    // 60, was deleted.
    const later = { claim_line: [fresh, { ...second, receipt_amount: 90, comments: 'Return' }] };
    const stored = { claim_line: first.claim_line.map((line, index) => asStored(line, 7 + index)) };
    expect(merged(later, stored, first, later)).toEqual([
      { claim_line: later.claim_line.map((line, index) => ({ ...line, line_id: 7 + index })) },
      [],
    ]);
  });

  it('a line that was deleted after the first try, which never arrived, is not the equal one that was added elsewhere', () => {
    const [first, later] = [{ claim_line: [fresh, second] }, { claim_line: [second] }];
    // Equal to the deleted fresh in its amount, but it stands behind second, whereas fresh stood
    // before it.
    const added = { ...asStored(fresh, 8), '_DE:id': undefined };
    expect(merged(later, { claim_line: [asStored(second, 7), added] }, first, later)).toEqual([
      { claim_line: [{ ...second, line_id: 7 }, added] },
      [],
    ]);
  });

  it('of equal lines, the one that others have deleted is told by its place', () => {
    // The amounts are 40, 50 and 50, so the second and third line can be told apart just by their
    // place.
    const [ten, twenty, last] = [fresh, { ...second, receipt_amount: 50 }, { ...second, '_DE:id': 'new-3' }];
    const uploads = [{ claim_line: [twenty, ten, last] }, { claim_line: [ten] }];
    const theirs = { claim_line: [asStored(ten, 8), asStored(last, 9)] };
    // The stored 50 stands behind the 40, as the last line did in the first upload. Both lines
    // with 50 have been deleted here, so neither may come back.
    expect(merged({ claim_line: [ten] }, theirs, {}, ...uploads)).toEqual([
      { claim_line: [{ ...ten, line_id: 8 }] },
      [],
    ]);
  });

  it('a line is known again whose expense the server has replaced, as here', () => {
    const receipts = [{ receipt_id: 70 }, { receipt_id: 90 }];
    const before = { ...fresh, expense_id: 7, receipts: receipts.slice(0, 1) };
    // The expense went from 7 to 9, and the receipts come as JSON text instead of a list. Receipt
    // 70, which is in both, links this line to the one that was sent.
    const now = { ...fresh, expense_id: 9, receipts: JSON.stringify(receipts) };
    const [theirs, edited] = [{ claim_line: [asStored(now!, 7)] }, { ...now!, comments: 'Since' }];
    expect(merged({ claim_line: [edited] }, theirs, {}, { claim_line: [before!] })).toEqual([
      { claim_line: [{ ...edited, line_id: 7 }] },
      [],
    ]);
  });

  it('a line is known again that holds a number as text and no file any more, and whose tax has been worked out again', () => {
    // Three differences that are no edits: '5.0' against 5, an empty file list against none, and a
    // tax of 1.234 against 1.23. The merged line takes the server's values.
    const typed = { ...fresh, column1: '5.0', tax_amount: 1.234, attachments: [] };
    const stored = { ...asStored(fresh, 7), column1: 5, tax_amount: 1.23 };
    expect(merged({ claim_line: [typed] }, { claim_line: [stored] }, {}, { claim_line: [typed] })).toEqual([
      { claim_line: [{ ...fresh, column1: 5, tax_amount: 1.23, line_id: 7 }] },
      [],
    ]);
  });

  it('a line stays removed that the server has moved to a new receipt by itself', () => {
    // The same line under expense 7 and then under expense 9, with no other change.
    const [before, now] = [7, 9].map((expense_id) => ({ ...taxi, expense_id }));
    const [kept, edited] = [{ claim_line: [before!] }, { claim_line: [{ ...now!, receipt_amount: 5 }] }];
    expect(merged({ claim_line: [] }, { claim_line: [now!] }, kept, edited)).toEqual([{ claim_line: [] }, []]);
    // A tax that comes along with the new expense is no edit by others either, so the line stays
    // removed.
    const merging = { claim_line: [{ ...now!, tax_amount: 2 }] };
    expect(merged({ claim_line: [] }, merging, kept)).toEqual([{ claim_line: [] }, []]);
    // Somebody has added a receipt to a line that had none.
    expect(merged({ claim_line: [] }, merging, { claim_line: [taxi] })[1]).toEqual(['claim_line']);
    // Or has put one more into the group, unless that was done here.
    const grown = { claim_line: [{ ...now!, receipts: [{ receipt_id: 70 }] }] };
    // Receipt 70 is new in the group, so this counts as a change by somebody else until the next
    // call says that the group was made here.
    expect(merged({ claim_line: [] }, grown, kept)[1]).toEqual(['claim_line']);
    noteGrouped(9);
    expect(merged({ claim_line: [] }, grown, kept)).toEqual([{ claim_line: [] }, []]);
    // The amount of 77 differs from the 90 of its expense, so somebody typed it. That is contested
    // even though group 9 is known as made here.
    const typed = { claim_line: [{ ...now!, receipt_amount: 77, expenses: { receipt_amount: 90 } }] };
    expect(merged({ claim_line: [] }, typed, kept)[1]).toEqual(['claim_line']);
  });

  it('a line is known again by what was sent of it at any time, also when it has been corrected or deleted since', () => {
    const corrected = { ...fresh, receipt_amount: 45 };
    // fresh was first sent with 40, then with 45, and the server has the 40 of the first upload.
    const uploads = [{ claim_line: [taxi, fresh] }, { claim_line: [taxi, corrected] }];
    const stored = { claim_line: [taxi, asStored(fresh, 7)] };
    // The stored 40 equals what was sent earlier, so it is no change by others: 45 wins and takes
    // over line_id 7.
    expect(merged(uploads[1]!, stored, saved, ...uploads)).toEqual([
      { claim_line: [taxi, { ...corrected, line_id: 7 }] },
      [],
    ]);
    expect(merged({ claim_line: [taxi] }, stored, saved, ...uploads)).toEqual([{ claim_line: [taxi] }, []]);
  });

  it('an amount that was typed goes over to the receipt that has replaced the one before', () => {
    const [before, now] = [7, 9].map((expense_id) => ({ ...taxi, expense_id }));
    const [own, theirs] = [
      { ...before!, receipt_amount: 5 },
      { ...now!, receipt_amount: 90 },
    ];
    // The line moves on to expense 9 but keeps the typed 5. The server's 90 differs from it, so
    // the amount is reported.
    expect(merged({ claim_line: [own] }, { claim_line: [theirs] }, { claim_line: [before!] })).toEqual([
      { claim_line: [{ ...now!, receipt_amount: 5 }] },
      ['claim_line/receipt_amount'],
    ]);
  });

  it.each<[string, ClaimLine]>([
    ['is taken off the line again', { ...taxi, receipt_amount: undefined }],
    ['gets an amount, be it the one before', { ...taxi, expense_id: 11 }],
  ])('a group that was made here and %s is no change by others', (_name, own) => {
    // Without this note, the server's expense 11 with its 90 could pass for a change by others.
    noteGrouped(11);
    const [saved, stored] = [
      { ...taxi, expense_id: 7 },
      { ...taxi, expense_id: 11, receipt_amount: 90 },
    ];
    // In the second row the own amount of 10 equals the saved one. Comparing values alone would
    // call it unchanged and take the 90, but it was set after the grouping and must stay.
    expect(merged({ claim_line: [own] }, { claim_line: [stored] }, { claim_line: [saved] })).toEqual([
      { claim_line: [own] },
      [],
    ]);
  });

  it('a new line stays removed whose expense the server has replaced since it took the line', () => {
    const [before, now] = [7, 9].map((expense_id) => ({ ...fresh, expense_id }));
    const stored = { claim_line: [taxi, asStored(now!, 7)] };
    const copy = { claim_line: [taxi, before!] };
    // The answer to the upload still had expense 7, and through it the sent copy learns line_id 7.
    // That id still identifies the line after its expense has become 9.
    const sent = withStoredIds(copy, copy, { claim_line: [taxi, asStored(before!, 7)] }, namesIn);
    expect(merged({ claim_line: [taxi] }, stored, saved, sent)).toEqual([{ claim_line: [taxi] }, []]);
    const edited = { ...now!, comments: 'Since' };
    // The same stored line, but this time kept and edited here: it takes line_id 7 and keeps its
    // comment.
    expect(merged({ claim_line: [taxi, edited] }, stored, saved, sent)).toEqual([
      { claim_line: [taxi, { ...edited, line_id: 7 }] },
      [],
    ]);
  });

  it('nothing is lost that never arrived, and no line takes the id of one that was added elsewhere', () => {
    // The server still has the saved claim, so none of the upload arrived. The lines missing there
    // are no deletions, and the own claim stays whole.
    expect(merged(own, saved, saved, sent)).toEqual([own, []]);
    const theirs = { description: 'Theirs', claim_line: [taxi, fetchedHotel] };
    // The hotel comes with the engine id 'new-1', which fresh has here. It must join as a separate
    // line without that id, and fresh must not get its line_id 3.
    expect(merged(own, theirs, saved, sent)).toEqual([
      { ...own, claim_line: [...own.claim_line, hotel] },
      ['description'],
    ]);
  });
});
