/** The checks that run on the phone. The first fault ends a run. */
import type { DocumentRuleResult } from '@contract/rules';
import { generateGoodsTransportColumns } from '@/common/columns/staticSets';
import { type ColumnValidationItem } from '@/common/columns/validation';
import { joinTexts } from '@/common/format';
import { isYes } from '@/common/json';
import { groupBy } from '@/common/lists';
import { t } from '@/i18n';
import { getHeaderDocumentColumns, getHeaderType, getRevisionCopy } from '../facts/document';
import { hasLinkDocument } from '../facts/links';
import { isClaimChangable, isClaimModifiable, isClaimRevisionChangable } from '../facts/rights';
import type { ClaimView } from '../screen/types';
import { definitionsOf, failuresOf, type Check, type Fault, type Mode, type Remedy } from './faults';
import {
  allocations,
  budgetLines,
  claimLines,
  customLines,
  expenseCurrencies,
  indexedLines,
  requiredBudgetLine,
  requiredCustomLines,
  timeLines,
} from './readLineChecks';

const GOODS_TRANSPORT_FEATURE = '04';
const HEADER_SECTION: Remedy = { kind: 'section', section: 'claim_header' };

/**
 * Runs ahead of the header check, so a user whose document type demands a preceding document is
 * asked for that before any column is complained about.
 */
function precedingDocument(view: ClaimView): Fault | undefined {
  if (!isYes(getHeaderType(view)?.request_required_flag) || hasLinkDocument(view)) return undefined;
  return { title: t('MSG.Hint'), message: t('MSG.PrecedingDocumentIsRequired'), remedy: { kind: 'pickPreceding' } };
}

/**
 * No items means no fault, so callers can pass on a list of failures without looking at it. The
 * items travel along as `invalidColumns`, from which the header fields get their marks.
 */
function headerFault(items: ColumnValidationItem[], remedy: Remedy, separator = '\n'): Fault | undefined {
  if (items.length === 0) return undefined;
  const errors = items.map((item) => item.errorMsg).join(', ');
  return {
    title: `${t('MSG.Header Column(s) followed are invalid')}${separator}${errors}`,
    invalidColumns: items,
    remedy,
  };
}

/**
 * The first right that applies decides. With none of the three the header cannot be edited, and
 * `header` then reports nothing.
 */
function headerMode(view: ClaimView): Mode | undefined {
  if (isClaimChangable(view)) return 'plain';
  if (isClaimModifiable(view)) return 'modify';
  return isClaimRevisionChangable(view) ? 'revision' : undefined;
}

function header(view: ClaimView): Fault | undefined {
  const mode = headerMode(view);
  if (!mode) return undefined;
  // A revision is edited in a copy, so its values are checked there and not in the approved claim.
  const record = mode === 'revision' ? getRevisionCopy(view) : view.claim;
  const items = failuresOf(record, definitionsOf(getHeaderDocumentColumns(view)), mode);
  // The title names all failing columns, but only the first one decides where the user is sent.
  const [first] = items;
  if (first?.extraInfo)
    return headerFault(items, { kind: 'attachmentCategories', column: first.applicationColumnName });
  if (first) return headerFault(items, HEADER_SECTION);

  // Reached only once the configured columns have passed. These further columns come from a static
  // set and have a section of their own as remedy.
  const { internal_type, specific_feature } = view.claim;
  if (internal_type !== 'request_invoice' || specific_feature !== GOODS_TRANSPORT_FEATURE) return undefined;
  const goods = failuresOf(record, generateGoodsTransportColumns(false), mode);
  return headerFault(goods, { kind: 'section', section: 'goods_transport_detail' });
}

const SUBMIT_HEADER_CHECKS: Check[] = [precedingDocument, header];

/**
 * The order is the order in which users meet their faults, since a run stops at the first.
 * `claimLines` is wrapped because a submission runs in `plain` mode, while the lines of a
 * modification must be checked as `modify`.
 */
const SUBMIT_CHECKS: Check[] = [
  ...SUBMIT_HEADER_CHECKS,
  (view) => claimLines(view, isClaimModifiable(view) ? 'modify' : 'plain'),
  expenseCurrencies,
  requiredCustomLines,
  customLines,
  ...budgetLines,
  requiredBudgetLine,
  timeLines,
  allocations,
];

/**
 * An approver's run hands its own mode to the header check instead of deriving one from the user's
 * rights. Preceding documents, currencies, required lines and allocations are left out.
 */
const APPROVAL_CHECKS: Check[] = [
  (view, mode) =>
    headerFault(failuresOf(view.claim, definitionsOf(getHeaderDocumentColumns(view)), mode), HEADER_SECTION, ' '),
  claimLines,
  customLines,
  ...budgetLines,
  timeLines,
];

/**
 * Checks after the first fault do not run, so a later one may rely on the earlier ones having
 * passed.
 */
function firstFault(checks: Check[], view: ClaimView, mode: Mode): Fault | undefined {
  for (const check of checks) {
    const fault = check(view, mode);
    if (fault) return fault;
  }
  return undefined;
}

export function readSubmitFault(view: ClaimView, headerOnly = false): Fault | undefined {
  return firstFault(headerOnly ? SUBMIT_HEADER_CHECKS : SUBMIT_CHECKS, view, 'plain');
}

export function readApprovalFault(view: ClaimView): Fault | undefined {
  return firstFault(APPROVAL_CHECKS, view, 'approval');
}

/**
 * Results name a line by its `_DE:id`, while a remedy needs its position. A result of another
 * type, or one whose line is no longer there, is still shown but leads nowhere.
 */
function placeOf(view: ClaimView, { type, identifier }: DocumentRuleResult): Remedy {
  if (type === 'claim') return HEADER_SECTION;
  if (type !== 'claim_line' && type !== 'budget_line' && type !== 'time_line') return { kind: 'nowhere' };
  const found = indexedLines(view, type).find(({ line }) => line['_DE:id'] === identifier);
  return found ? { kind: 'line', path: type, index: found.index } : { kind: 'nowhere' };
}

/** Of the engine's own results: those of the header or line whose levels add up highest. */
export function readEngineFault(view: ClaimView, results: readonly DocumentRuleResult[]): Fault | undefined {
  let fault: Fault | undefined;
  // Starting from 0 with a strict comparison means that a group adding up to 0 is no fault, and
  // that the earlier of two equal groups stays.
  let highest = 0;
  // The type is part of the key, so that equal identifiers in different line arrays are not added
  // together.
  for (const group of groupBy(results, ({ type, identifier }) => `${type}_${identifier ?? ''}`).values()) {
    const level = group.reduce((sum, result) => sum + result.level, 0);
    if (level <= highest) continue;
    highest = level;
    const title = group.map(({ message, stringifiedValue }) => joinTexts([message, stringifiedValue], ': ')).join(', ');
    fault = { title, remedy: placeOf(view, group[0]) };
  }
  return fault;
}
