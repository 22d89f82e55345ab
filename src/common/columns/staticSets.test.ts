/*
 * Checks the column sets that the client builds itself: their sizes and labels, the extra number
 * column of a bound transaction, and how a project's columns are merged. The project test feeds
 * overrides through the scope of a header's 'project_json' column and company columns through the
 * second argument, then looks at order, labels and flags.
 */
import { expect, test } from 'vitest';
import { column, columnHash } from '../testSupport';
import * as sets from './staticSets';

test('every built-in column has a label in the text tables', () => {
  const columns = [
    ...sets.getTransactionFlowColumnArray({ status: 1 }),
    ...sets.generateCredentialDisplayColumns('user_id_card').slice(1),
    ...sets.generateCredentialDisplayColumns('business_license').slice(1),
    ...sets.getRedConfirmDetailColumnArray(),
    ...sets.generateGoodsTransportColumns(),
    ...sets.generateProjectTypeStaticColumnArray({}, []),
  ];
  // The first 16 are 'document_num' plus 15 transaction rows. The credential sets are cut by one
  // because their leading attachments column has an empty label on purpose and would fail the next
  // check.
  expect(columns).toHaveLength(16 + 8 + 12 + 19 + 5 + 9);
  expect(columns.filter((entry) => !entry.end_user_column_name)).toEqual([]);
});

test('only a transaction that is bound to a document shows its number', () => {
  const first = (status: unknown) => sets.getTransactionFlowColumnArray({ status })[0]?.application_column_name;
  expect([1, 0, '1'].map(first)).toEqual(['document_num', 'acct_num', 'acct_num']);
});

test("project columns take the company's own columns and the type's overrides", () => {
  const value = [
    { application_column_name: 'description', hidden_flag: 'Y' as const },
    { application_column_name: 'owner_id', end_user_column_name: 'Lead' },
  ];
  const header = columnHash(column('project_json', 'text', { scope: { customized_project_columns: { value } } }));
  const custom = [column('region', 'lov', { lov_name: 'Region' }), column('old', 'text', { enabled_flag: 'N' })];
  const columns = sets.generateProjectTypeStaticColumnArray(header, custom, true);

  // 'description' is hidden by its override and 'old' is disabled itself, so 'department_id'
  // directly precedes 'region'.
  expect(columns.slice(-3).map((entry) => entry.application_column_name)).toEqual([
    'department_id',
    'region',
    'enabled_flag',
  ]);
  expect(columns[3]?.end_user_column_name).toBe('Lead');
  expect(columns.at(-2)).toMatchObject({
    column_type: 'lov:Region',
    scope: { lov_name: 'Region' },
    source: 'project_json',
    read_only: 'Y',
  });
  expect(custom[0]?.column_type).toBe('lov');
});
