/*
 * Checks which problem is found first for a line, and when there is none. Each row describes a
 * view, from which `testView` builds the rest, and the problem expected for it.
 */
import { expect, it } from 'vitest';
import { column } from '@/common/testSupport';
import { t } from '@/i18n';
import { testView, type TestLine } from '../screen/testLine';
import { findLineProblem } from './readProblem';

/**
 * The column is required but the rows that use it give the line no comment, so only the validating
 * flag decides whether it is reported.
 */
const required = [column('comments', 'text', { required_flag: 'Y' })];
const amounts = [column('receipt_amount', 'amount'), column('original_amount', 'amount')];
/**
 * Both properties are needed: one turns categories on for the column, the other makes them
 * obligatory.
 */
const advanced_config = ['enable_attachment_type', 'attachment_type_required'].map((property) => ({
  property,
  value: 'Y',
}));
const validating = { ValidationFlag: true };

// Undefined means that the line may be committed. In the last rows 5 against 5 passes, 5 against
// null has no limit to compare with, and 5 against 0 fails, because zero is a real limit.
it.each<[string, TestLine, object | undefined]>([
  ['an unknown type, before all else', { line: { type_id: 9, expense_id: 3 } }, { title: t('claim.InvalidLineType') }],
  ['an expense without a column for it', { line: { expense_id: 3 } }, { remedy: { kind: 'remove_expense' } }],
  [
    'nothing that an approver who adds a file could not mend',
    {
      params: { ApproveFlag: true, PathId: 5 },
      claim: { status: 'submitted', workflow: [{ path_id: 5, type: 'P' }] },
      line: { expense_id: 3 },
    },
    undefined,
  ],
  ['an empty required column, unasked', { columns: required }, undefined],
  ['an empty required column', { columns: required, params: validating }, { invalidColumnNames: ['comments'] }],
  [
    'a file without its category',
    { columns: [column('files', 'attachments', { advanced_config })], line: { files: [{}] }, params: validating },
    { remedy: { kind: 'edit_categories', columnName: 'files' } },
  ],
  ['claiming what was spent', { columns: amounts, line: { receipt_amount: 5, original_amount: 5 } }, undefined],
  [
    'claiming with nothing to compare',
    { columns: amounts, line: { receipt_amount: 5, original_amount: null } },
    undefined,
  ],
  [
    'claiming more than was spent',
    { columns: amounts, line: { receipt_amount: 5, original_amount: 0 } },
    { invalidColumnNames: [] },
  ],
])('judges %s', (_name, given, problem) => {
  // Only the fields named in a row are compared, so a row may leave out the title. Where undefined
  // is expected, no problem at all may be returned.
  expect(findLineProblem(testView(given))).toEqual(problem && expect.objectContaining(problem));
});
