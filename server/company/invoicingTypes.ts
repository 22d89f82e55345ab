/** The requests with which sales has invoices issued to customers, and taken back. */
import type { DocumentTypeDefinition } from '@contract/documentTypes';
import type { Say } from '../language';
import { column, readOnly, required } from './columns';
import { COLOURS, describeLines, LINE } from './lineTypes';

/**
 * The numbers that become `type_id` of the three definitions below, and by which other code can
 * refer to them.
 */
export const INVOICING_TYPE = { issue: 70, cancel: 71, reverse: 72 } as const;

/**
 * Builds the three definitions in one language from shared pieces: `request` goes into all of
 * them, `takingBack` only into cancellation and reversal, so those two differ in nothing but their
 * identity.
 */
export function describeInvoicingTypes(say: Say): (DocumentTypeDefinition & { type_code: string })[] {
  // Header fields that all three requests begin with. Each definition spreads them first and
  // appends its own, so a column added here shows up in all three.
  const columns = [
    column('description', 'textarea', say('Description', '事由'), required),
    column('charge_user', 'user', say('Employee', '申请人'), required),
    column('charge_department', 'department', say('Department', '部门'), required),
    column('branch_id', 'branch', say('Branch', '分公司'), required),
  ];
  // `&description` refers to the column of that name above, so the two have to be renamed
  // together.
  const request = {
    ...COLOURS.green,
    enabled: 'Y',
    staff_flag: 'Y',
    allow_workflow_withdraw: 'Y',
    crd_description: '&description',
    group_num: 3,
    group_name: say('More', '更多'),
    attachment_url: 'ico_invoice',
  } as const;
  // These requests point at existing invoices and have no `total_amount` column, hence the null
  // for `crd_amount`, where the invoicing request refers to its total.
  const takingBack = {
    ...request,
    crd_amount: null,
    columns: [
      ...columns,
      column('original_output_invoice', 'original_output_invoice', say('Invoices', '原发票'), {
        // Entered in a section of its own, so it has no row in the header.
        row_id: 0,
        scope: { invoice_status: 'Y' },
      }),
    ],
  };
  // In the line type of the first entry the spread of `describeLines(say).other` follows `columns:
  // []` and replaces that empty list; in the opposite order the lines would have no columns.
  return [
    {
      ...request,
      type_id: INVOICING_TYPE.issue,
      type_code: 'INV',
      type: say('Invoicing Request', '开票申请单'),
      internal_type: 'request_invoice',
      crd_amount: '&total_amount',
      columns: [
        ...columns,
        column('total_amount', 'total_amount', say('Total', '总金额'), readOnly),
        column('buyer_name', 'text', say('Buyer', '购买方'), required),
      ],
      exp_type_assign: [{ line_type_id: LINE.other, enabled_flag: 'Y', columns: [], ...describeLines(say).other }],
    },
    {
      ...takingBack,
      type_id: INVOICING_TYPE.cancel,
      type_code: 'INC',
      type: say('Invoice Cancellation', '发票作废申请单'),
      internal_type: 'request_invoice_cancellation',
    },
    {
      ...takingBack,
      type_id: INVOICING_TYPE.reverse,
      type_code: 'INR',
      type: say('Invoice Reversal', '发票红冲申请单'),
      internal_type: 'request_invoice_reverse',
    },
  ];
}
