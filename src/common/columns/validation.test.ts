/*
 * Runs the check of a header or line over small records and compares the failures it reports. The
 * table gives one column and one record per case, and expects the failures in the order in which
 * they are found. The later tests cover what a single column can't show: the modes that narrow the
 * columns, the sub-object that holds some values, and the rule for attachment categories. The
 * language is set before all of them, because the expected messages are looked up in the same
 * translations as the real ones.
 */
import { beforeAll, expect, test } from 'vitest';
import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import { findText, translations } from '@/i18n';
import { column } from '../testSupport';
import { getDocumentHeaderLineValidationInfo as validate } from './validation';

beforeAll(() => translations.setLanguage('en_US'));

/**
 * `more` is spread last, so a case can add a pattern or hide the column, and could even lift the
 * required flag.
 */
const required = (type: string, more?: Partial<ColumnDefinition>) => column('a', type, { required_flag: 'Y', ...more });

// Blanks fail twice: they count as missing, but they aren't the empty text, so the pattern is
// tried on them too. '1709222400000,' splits into one usable end, fewer than the two a period
// needs. The pattern '(' doesn't compile and counts as matched, which leaves only 'required'. A
// receipt is judged by the record's `expense_id`, not by the column's own value.
test.each<[string, ColumnDefinition, UnknownRecord, string[]]>([
  ['blanks', required('text', { validation: '\\d' }), { a: '   ' }, ['required', 'invalid_value']],
  ['a zero', required('integer'), { a: 0 }, []],
  ['no number', required('integer'), { a: null }, ['required']],
  ['an unticked checkbox', required('checkbox'), { a: 'N' }, ['checkbox_required']],
  ['a bound receipt', required('receipt'), { expense_id: 12 }, []],
  ['no receipt', required('receipt'), { expense_id: 0 }, ['required']],
  ['no cities', required('cities'), { a: [] }, ['required']],
  ['half a period', required('pair_date'), { a: '1709222400000,' }, ['required']],
  ['a period', required('pair_date'), { a: '1709222400000,1709222400000' }, []],
  ['an emptied list', required('users'), { a: [] }, ['required']],
  ['no attachments', required('attachments'), {}, ['required']],
  ['a hidden column', required('text', { hidden_flag: 'Y' }), {}, []],
  ['a read-only column', required('text', { read_only: 'Y' }), {}, []],
  ['a broken pattern', required('text', { validation: '(' }), { a: ' ' }, ['required']],
  ['a mismatch in an optional column', column('a', 'text', { validation: '^\\d+$' }), { a: '1x' }, ['invalid_value']],
  ['an optional column that was cleared', column('a', 'text', { validation: '^\\d+$' }), { a: '' }, []],
])('%s', (_, definition, record, failures) => {
  const { validFlag, infoItems } = validate(record, [definition]);
  expect(infoItems.map((item) => item.errorMsg)).toEqual(
    failures.map((failure) => `A ${findText(`claim.validation.${failure}`)}`),
  );
  expect(validFlag).toBe(failures.length === 0);
});

test('modifying and revising check only the columns that may be changed', () => {
  const columns = [
    column('m', 'text', { required_flag: 'Y', modify_enabled: 'Y' }),
    column('r', 'text', { required_flag: 'Y', revision_flag: 'Y' }),
  ];
  // The record is empty and both columns are required, so each column that is checked fails, and
  // the names returned show which ones were.
  const failing = (modify: boolean, revision: boolean) =>
    validate({}, columns, modify, revision).infoItems.map((item) => item.applicationColumnName);
  expect([failing(false, false), failing(true, false), failing(false, true)]).toEqual([['m', 'r'], ['m'], ['r']]);
});

test('goods-transport values are read from their own sub-object', () => {
  const columns = [required('text', { source: 'goods_transport_detail' })];
  expect(validate({ goods_transport_detail: { a: 'x' } }, columns).validFlag).toBe(true);
  // A value of the same name in the record itself doesn't count: the sub-object is absent, so the
  // column is missing its value.
  expect(validate({ a: 'x' }, columns).infoItems).toMatchObject([{ source: 'goods_transport_detail' }]);
});

test('an approver needs categories only for the attachments just added', () => {
  // Both properties must be on before a category is demanded. The column has no required flag,
  // which shows that the category rule works without it.
  const advanced_config = ['enable_attachment_type', 'attachment_type_required'].map((property) => ({
    property,
    value: 'Y',
  }));
  const columns = [column('a', 'attachments', { advanced_config })];
  const stored = { a: [{ attachment_id: 1 }] };
  expect(validate(stored, columns).validFlag).toBe(false);
  // In approval mode an attachment with an id is left out, so none remains that could lack a
  // category.
  expect(validate(stored, columns, false, false, true).validFlag).toBe(true);
  // Two new attachments without a category still give one entry, since the failure belongs to the
  // column.
  expect(validate({ a: [{}, {}] }, columns, false, false, true).infoItems).toMatchObject([
    { extraInfo: 'attachment_type_required' },
  ]);
});
