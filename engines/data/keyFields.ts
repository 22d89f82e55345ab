/** Types whose records are not keyed by their own name followed by "_id". */
const TYPES_BY_KEY_FIELD: Record<string, string[]> = {
  department_id: ['branch', 'cost_center'],
  account_id: [
    'gl_account',
    'branch_account',
    'delivery_branch_account',
    'supplier_account',
    'customer_account',
    'user_account',
  ],
  type_id: ['header_type', 'header_type_full', 'line_type', 'accumulation_type'],
  period_id: ['gl_period', 'pay_period'],
  id: [
    'absence_type',
    'product',
    'asset',
    'asset_type',
    'asset_location',
    'lease_asset',
    'customized_account',
    'external_person',
    'external_person_account',
    'attachment_type',
  ],
  header_id: ['claim'],
  book_id: ['document_book'],
  ledger_id: ['gl_ledger'],
  budget_id: ['budget_account'],
  method_id: ['pay_method'],
  currency_code: ['currency'],
  status_code: ['status'],
  code: ['commodity_tax_code'],
  invoice_type: ['invoice_type', 'receipt_type'],
  source: ['res_platform', 'expense_source'],
  source_type: ['tmc_product'],
  value: ['pay_object'],
};

const KEY_FIELDS = new Map(
  Object.entries(TYPES_BY_KEY_FIELD).flatMap(([field, types]) => types.map((type) => [type, field] as const)),
);

/** The field by which the records of a value type, or of a kind of data, are told apart. */
export function keyFieldOf(type: string): string {
  if (/^(lov|external_lov|dic):/.test(type)) return 'value_code';
  if (type.startsWith('typed_expense:')) return 'expense_id';
  return KEY_FIELDS.get(type) ?? `${type}_id`;
}
