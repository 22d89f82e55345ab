/** Which sections the claim has in the current mode and state, and in which order. */
import { asList } from '@/common/json';
import { getApproverNode, getHeaderExternalResource } from '../facts/document';
import { isProject } from '../facts/headerColumns';
import {
  getChangableLederTypes,
  getLinkAdvanceArray,
  getLinkDocumentArray,
  getLinkedDocument,
  getLinkLedgerId,
  hasLinkDocumentConfig,
  mayAddLinkedDocument,
} from '../facts/links';
import {
  hasDeliveryData,
  hasShareData,
  isClaimChangable,
  isClaimShareAvailable,
  isDeliveryEditable,
} from '../facts/rights';
import type { ClaimActionEnum, ClaimActionItem } from '../screen/enums';
import type { ClaimView } from '../screen/types';
import { getActionItem } from './actionItems';
import { getLineActionsList } from './lineSections';

/**
 * The second member's answer is only tested for truth, so a count will do: a length of 0 hides the
 * section.
 */
type Rule = [kind: ClaimActionEnum, isShown: (view: ClaimView) => unknown];

const always = () => true;
const holds = (list: string) => (view: ClaimView) => asList(view.claim[list]).length > 0;

/** The document cancels or reverses invoices, which its owner picks. */
export function mayImportRequestInvoice(view: ClaimView): boolean {
  const type = view.claim.internal_type;
  // The type alone isn't enough: once the claim can't be changed, the request_invoice section is
  // shown only if it already holds invoices.
  return isClaimChangable(view) && (type === 'request_invoice_cancellation' || type === 'request_invoice_reverse');
}

/**
 * The order here is the order on the screen. Several rules have two halves: while the claim can be
 * changed, a section shows as soon as something could be linked, and otherwise only if something
 * is linked already.
 */
const BEFORE_LINES: Rule[] = [
  ['link_ledger', (view) => (isClaimChangable(view) && getChangableLederTypes(view).length) || getLinkLedgerId(view)],
  [
    'link_document',
    (view) => (isClaimChangable(view) && hasLinkDocumentConfig(view)) || getLinkDocumentArray(view).length,
  ],
  ['link_advance', (view) => getLinkAdvanceArray(view).length],
  ['claim_header', always],
  [
    'goods_transport_detail',
    ({ claim }) => claim.internal_type === 'request_invoice' && claim.specific_feature === '04',
  ],
  ['project_info', isProject],
  ['blue_invoice', (view) => getHeaderExternalResource(view, 'blue_invoice')],
  ['red_confirm', (view) => getHeaderExternalResource(view, 'red_confirm')],
  ['red_invoice', (view) => getHeaderExternalResource(view, 'red_invoice')],
];

/**
 * These follow the line sections, again in the order shown.
 */
const AFTER_LINES: Rule[] = [
  ['request_invoice', (view) => holds('original_output_invoice')(view) || mayImportRequestInvoice(view)],
  ['delivery', (view) => isDeliveryEditable(view) || hasDeliveryData(view)],
  ['share', (view) => isClaimShareAvailable(view) || hasShareData(view)],
  ['version_info', holds('old_version')],
  ['linked_document', (view) => mayAddLinkedDocument(view) || getLinkedDocument(view).length],
  ['crd_rule_result', holds('crd_rule_result')],
  ['workflow', always],
  ['output_invoice', holds('output_invoice')],
];

export function getActionsList(view: ClaimView): ClaimActionItem[] {
  // No block is passed on here, so a kind that needs one, such as custom_line, doesn't belong in
  // these tables but in getLineActionsList.
  const entriesOf = (rules: Rule[]) =>
    rules.filter(([, isShown]) => isShown(view)).map(([kind]) => getActionItem(view, kind));
  // The result is never empty, since claim_header and workflow are always shown.
  return [...entriesOf(BEFORE_LINES), ...getLineActionsList(view), ...entriesOf(AFTER_LINES)];
}

/** A load starts at the first section, or at the route for an approver who has a query to answer. */
export function getDefaultAction(view: ClaimView): ClaimActionItem | undefined {
  // The workflow entry is made directly, without looking it up in the list. That works because its
  // rule always holds, and because the list finds a section by its key, not by the identity of the
  // entry.
  return getApproverNode(view)?.status === 'answering' ? getActionItem(view, 'workflow') : getActionsList(view)[0];
}
