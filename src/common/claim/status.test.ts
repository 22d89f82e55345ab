/*
 * Checks the document rules on plain objects: which status counts, who may modify, what may be
 * created, and how titles, colours and invoices are derived. The cases share no state and can run
 * in any order. Expected titles and colours are taken from the translations and the theme, so
 * rewording or recolouring does not break them.
 */
import { expect, test } from 'vitest';
import { t } from '@/i18n';
import { Colors, SystemTheme } from '../theme';
import { getPlatformType } from './booking';
import { claimCreatable, getAdvanceBlockTitle } from './documentTypes';
import { formatRedConfirmationToInvoice } from './redConfirmation';
import { getClaimStatusColor, getClaimStatusTheme, getClaimTempStatus, getModifyingFlag } from './status';

test('the status of a revision in progress goes before that of the document', () => {
  expect(getClaimTempStatus({ status: 'approved', new_version: { revision_status: 'submitted' } })).toBe('submitted');
  // An empty `new_version` has no revision status, so the document's own status is the fallback.
  expect(getClaimTempStatus({ status: 'approved', new_version: {} })).toBe('approved');
});

test('only the modifying user modifies, and only during approval', () => {
  const route = [{ user_id: 1, status: 'modifying' as const }];
  // In the third case both the route and the path status say "modifying", yet the approved
  // document is no longer in approval, and that is tested first.
  expect([
    getModifyingFlag('checked', route, 1),
    getModifyingFlag('checked', route, 2),
    getModifyingFlag('approved', route, 1, 'modifying'),
  ]).toEqual([true, false, false]);
});

// The pair and the single colour may disagree. A checked document being answered has the warning
// pair but the approved colour, since "checked" is decided before the route is looked at. A
// cancelled one has a pair but no single colour. The route may be a joined text, in which
// "modifying" is searched for.
test.each([
  ['checked', 'answering', 'warning', Colors.WorkflowApproved],
  ['submitted', 'approving,modifying', 'warning', Colors.WorkflowModifying],
  ['preapproved', undefined, 'processing', Colors.WorkflowApproving],
  ['cancelled', undefined, 'failed', undefined],
] as const)('colours of a %s document whose route is %s', (status, workflowStatus, pair, color) => {
  expect(getClaimStatusTheme(status, workflowStatus)).toBe(SystemTheme.status_identifier[pair]);
  expect(getClaimStatusColor(status, workflowStatus)).toBe(color);
});

test('any one restriction keeps a type from being created', () => {
  const type = { type_id: 1, enabled: 'Y', staff_flag: 'Y' } as const;
  // Without this baseline the list below would also be empty if claimCreatable refused everything.
  expect(claimCreatable(type)).toBe(true);
  const restrictions = [
    { type_id: 0 },
    { internal_type: 'payment' },
    { enabled: 'N' },
    { staff_flag: 'N' },
    { allow_user_created: 'N' },
  ] as const;
  // Each restriction is laid alone over the creatable type, so a failure shows exactly the ones
  // that did not take effect.
  expect(restrictions.filter((restriction) => claimCreatable({ ...type, ...restriction }))).toEqual([]);
});

test('the advance block is named after what is advanced or repaid', () => {
  const both = { returningData: { returningTargetType: ['supplier_advance', 'petty_cash'] } };
  // The general repayment title comes first, although the input names the supplier advance first.
  expect(getAdvanceBlockTitle('claim', both)).toBe(
    `${t('claim.action.repayment')}/${t('claim.action.supplier_repayment')}`,
  );
  expect(getAdvanceBlockTitle('supplier_claim', {})).toBe(t('claim.action.supplier_repayment'));
  // For a request the returning data plays no part, and a title passed in replaces the derived
  // one.
  expect(getAdvanceBlockTitle('request', both)).toBe(t('claim.action.advance_line'));
  expect(getAdvanceBlockTitle('request', both, 'Loans')).toBe('Loans');
});

test('booking goes before a price query', () => {
  const booking = { header_type_ids: [12], status: ['approved'] };
  const query = { header_type_ids: [12], status: ['approved', 'incomplete'] };
  // "approved" fits both configurations and yields the booking, "incomplete" fits only the query,
  // and "closed" fits neither.
  expect(['approved', 'incomplete', 'closed'].map((status) => getPlatformType(status, 12, booking, query))).toEqual([
    'book',
    'query',
    undefined,
  ]);
});

test('a red-letter confirmation becomes an invoice with an exact total', () => {
  const confirmation = {
    red_offset_amount: -0.1,
    red_offset_tax_amount: -0.2,
    detail_list: [{ net_amount: 100, abbreviation: 'Ink' }],
  };
  // The missing tax becomes 0, the name falls back to the abbreviation, and the absent date gives
  // the empty text.
  expect(formatRedConfirmationToInvoice(confirmation)).toMatchObject({
    red_offset_total: -0.3,
    invoice_detail: { SummaryAmount: -0.3, Date: '', Items: [{ Amount: 100, TaxAmount: 0, Name: 'Ink' }] },
  });
});
