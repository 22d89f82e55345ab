/*
 * Pins down how a column's flags are rewritten for each mode of a document. Every case builds the
 * options from a set of flags and passes one column through the resulting transformer. The modes
 * are tried in a fixed order, and several cases exist to show which one wins.
 */
import { expect, test } from 'vitest';
import type { ColumnDefinition } from '@contract/columns';
import type { ColumnTransformerContext } from '@contract/engine';
import { generateDocumentOption, type ColumnTransformerProps } from './columnTransformer';

const HEADER: ColumnTransformerContext = { type: 'Header' };
const CUSTOM: ColumnTransformerContext = { type: 'CustomLine', lineTypeId: 7 };
const EDITABLE = { read_only: 'N', required_flag: 'Y' } as const;
const LOCKED = { read_only: 'Y', required_flag: 'N' } as const;

const listed = ['amount', 'submit_date'].map((name) => ({ application_column_name: name, ...EDITABLE }));
/**
 * `submitDateFlag` and `statusChangable` are on together with the step's settings, so that the
 * cases also show which rule comes first.
 */
const atStep: ColumnTransformerProps = {
  submitDateFlag: true,
  statusChangable: true,
  workflowColumnDetail: [
    { type: 'header', columns: listed },
    { type: 'custom_line', type_id: 7, columns: listed },
  ],
};
const modifying: ColumnTransformerProps = {
  modifyFlag: true,
  headerTypeCustomBlock: [{ custom_type_id: 7, modify_flag: 'Y', enabled_flag: 'Y' }],
};

function transform(
  flags: ColumnTransformerProps,
  column: Partial<ColumnDefinition>,
  context = HEADER,
  attachmentFlag = false,
) {
  // The two dates differ, as they do after a second submission.
  const { columnTransformer } = generateDocumentOption(
    { first_submit_date: 1, submit_date: 2 },
    { columnTransformerProps: flags, attachmentFlag },
  );
  // The column is frozen because the configuration is shared between runs: a transformer that
  // wrote to it instead of copying would throw here.
  return columnTransformer?.(
    Object.freeze({ application_column_name: 'other', column_type: 'text', ...column }),
    context,
  );
}

// The strict comparison also rejects keys that are present but undefined. Empty flags must not
// produce a transformer either.
test('options that are not asked for are left out', () => {
  expect(generateDocumentOption({}, { readOnly: true, linkOverride: false, columnTransformerProps: {} })).toStrictEqual(
    { readOnly: true },
  );
});

// The step lists "submit_date" as editable, yet the date rule runs earlier and keeps it read-only.
// The step in turn comes before `statusChangable`, which would have opened
// "invoice_to_person_flag".
test.each<[string, string, ColumnTransformerContext, object]>([
  ['a listed column follows the step', 'amount', HEADER, EDITABLE],
  ['so does one of the listed custom type', 'amount', CUSTOM, EDITABLE],
  ['another custom type is locked', 'amount', { ...CUSTOM, lineTypeId: 8 }, LOCKED],
  ['a part without settings is locked', 'amount', { type: 'BudgetAdjustmentLine' }, LOCKED],
  ['an unlisted column is locked, whatever the status', 'invoice_to_person_flag', HEADER, LOCKED],
  ['the submission date stays read-only', 'submit_date', HEADER, { read_only: 'Y', hidden_flag: 'N' }],
])('at an approval step %s', (_, name, context, expected) => {
  expect(transform(atStep, { application_column_name: name }, context)).toMatchObject(expected);
});

// The column is called "other", which the step doesn't list, so only its type can save it from
// being locked.
test('an approver who may attach keeps the attachment columns as they are', () => {
  const attachments = { column_type: 'attachments', ...EDITABLE };
  expect(transform(atStep, attachments, HEADER, true)).toMatchObject(EDITABLE);
  expect(transform(atStep, attachments)).toMatchObject(LOCKED);
});

// In the header `modify_enabled` alone decides, and the column's own `read_only` is overruled both
// ways. In custom block 7, which may be modified, the column keeps its own flags.
test('a modification opens only the columns and blocks that allow it', () => {
  expect(transform(modifying, { read_only: 'Y', modify_enabled: 'Y' })?.read_only).toBe('N');
  expect(transform(modifying, { read_only: 'N' })?.read_only).toBe('Y');
  expect(transform(modifying, { read_only: 'N' }, CUSTOM)?.read_only).toBe('N');
});

test('a resubmitted document shows its first submission', () => {
  const column = { application_column_name: 'first_submit_date', hidden_flag: 'Y' } as const;
  expect(transform({ firstSubmitDateFlag: true }, column)).toMatchObject({ hidden_flag: 'N', read_only: 'Y' });
});
