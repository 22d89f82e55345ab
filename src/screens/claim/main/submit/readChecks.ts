/** The checks that run on the phone. Each answers what is wrong and where to mend it; the first fault ends a run. */
import type { ClaimHeader, DocumentLine, LinePath } from '@contract/claim';
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { ConfiguredBlock } from '@contract/engine';
import type { DocumentRuleResult } from '@contract/rules';
import { getAllocationViolation, readAllocation } from '@/common/claim/allocation';
import { generateGoodsTransportColumns } from '@/common/columns/staticSets';
import { getDocumentHeaderLineValidationInfo, type ColumnValidationItem } from '@/common/columns/validation';
import { joinTexts } from '@/common/format';
import { isPresent, isYes, sameId } from '@/common/json';
import { groupBy, unique } from '@/common/lists';
import { toDecimal } from '@/common/money';
import { t } from '@/i18n';
import {
  getHeaderDocumentColumns,
  getHeaderType,
  getLineBlockByPath,
  getLineData,
  getLineDocumentColumnsByPath,
  getRevisionCopy,
} from '../facts/document';
import { hasLinkDocument } from '../facts/links';
import { isClaimChangable, isClaimModifiable, isClaimRevisionChangable } from '../facts/rights';
import type { ClaimView } from '../screen/types';

export type Remedy =
  | { kind: 'section'; section: 'claim_header' | 'goods_transport_detail' }
  | { kind: 'attachmentCategories'; column: string }
  | { kind: 'line'; path: LinePath; index: number }
  | { kind: 'allocation'; index: number }
  | { kind: 'addCustomLine'; typeId: number }
  | { kind: 'addBudgetLine' }
  | { kind: 'pickPreceding' }
  /** The fault names a place that can't be opened. */
  | { kind: 'nowhere' };

export interface Fault {
  title: string;
  message?: string;
  /** The header columns to mark. */
  invalidColumns?: string[];
  remedy?: Remedy;
}

type Mode = 'plain' | 'modify' | 'revision' | 'approval';
type Check = (view: ClaimView, mode: Mode) => Fault | undefined;

const GOODS_TRANSPORT_FEATURE = '04';
const HEADER_SECTION: Remedy = { kind: 'section', section: 'claim_header' };

const definitionsOf = ({ hash }: ColumnSet) => Object.values(hash).filter(isPresent);

function failuresOf(record: ClaimHeader | DocumentLine, columns: readonly ColumnDefinition[], mode: Mode) {
  const flags = [mode === 'modify', mode === 'revision', mode === 'approval'] as const;
  return getDocumentHeaderLineValidationInfo(record, columns, ...flags).infoItems;
}

function precedingDocument(view: ClaimView): Fault | undefined {
  if (!isYes(getHeaderType(view)?.request_required_flag) || hasLinkDocument(view)) return undefined;
  return { title: t('MSG.Hint'), message: t('MSG.PrecedingDocumentIsRequired'), remedy: { kind: 'pickPreceding' } };
}

function headerFault(items: ColumnValidationItem[], remedy: Remedy, separator = '\n'): Fault | undefined {
  if (items.length === 0) return undefined;
  const errors = items.map((item) => item.errorMsg).join(', ');
  return {
    title: `${t('MSG.Header Column(s) followed are invalid')}${separator}${errors}`,
    invalidColumns: items.map((item) => item.applicationColumnName),
    remedy,
  };
}

function headerMode(view: ClaimView): Mode | undefined {
  if (isClaimChangable(view)) return 'plain';
  if (isClaimModifiable(view)) return 'modify';
  return isClaimRevisionChangable(view) ? 'revision' : undefined;
}

function header(view: ClaimView): Fault | undefined {
  const mode = headerMode(view);
  if (!mode) return undefined;
  const record = mode === 'revision' ? getRevisionCopy(view) : view.claim;
  const items = failuresOf(record, definitionsOf(getHeaderDocumentColumns(view)), mode);
  const [first] = items;
  if (first?.extraInfo)
    return headerFault(items, { kind: 'attachmentCategories', column: first.applicationColumnName });
  if (first) return headerFault(items, HEADER_SECTION);

  const { internal_type, specific_feature } = view.claim;
  if (internal_type !== 'request_invoice' || specific_feature !== GOODS_TRANSPORT_FEATURE) return undefined;
  const goods = failuresOf(record, generateGoodsTransportColumns(false), mode);
  return headerFault(goods, { kind: 'section', section: 'goods_transport_detail' });
}

interface IndexedLine {
  line: DocumentLine;
  index: number;
}

const indexedLines = (view: ClaimView, path: LinePath): IndexedLine[] =>
  getLineData(view, path).map((line: DocumentLine, index) => ({ line, index }));

/** Checks every line of an array. Failing lines for which `name` finds no name at all stop nothing. */
function linesCheck(
  path: LinePath,
  lead: () => string,
  name: (failing: IndexedLine[], view: ClaimView) => readonly unknown[],
): Check {
  return (view, mode) => {
    const failing = indexedLines(view, path).filter(
      ({ line, index }) => failuresOf(line, definitionsOf(getLineDocumentColumnsByPath(view, path, index)), mode)[0],
    );
    const [first] = failing;
    const names = name(failing, view).filter(Boolean);
    if (!first || names.length === 0) return undefined;
    return { title: `${lead()} ${names.join(', ')}`, remedy: { kind: 'line', path, index: first.index } };
  };
}

/** Each type is named once, but every line without a type counts. */
function lineTypeNames(failing: IndexedLine[], { store }: ClaimView) {
  const types = store.globalConfigReducer.global_line_types;
  const names = failing.map(({ line }) =>
    line.type_id ? types.find(({ type_id }) => sameId(type_id, line.type_id))?.type : t('claim.InvalidLineType'),
  );
  return names.filter((name, at) => !failing[at]?.line.type_id || names.indexOf(name) === at);
}

const positions = (failing: IndexedLine[]) => failing.map(({ index }) => `#${index + 1}`);
const budgetTitle = (view: ClaimView) =>
  getLineBlockByPath(view, 'budget_line')?.title || t('claim.action.budget_line');

const claimLines = linesCheck('claim_line', () => t('MSG.Line(s) followed are invalid'), lineTypeNames);
const customLines = linesCheck(
  'custom_line',
  () => t('MSG.Custom Line(s) followed are invalid'),
  (failing, view) => unique(failing.map(({ line }) => getLineBlockByPath(view, 'custom_line', line.type_id)?.title)),
);
const budgetLines = [
  linesCheck('budget_adjustment_line', () => t('MSG.Budget Adjustment Line(s) followed are invalid'), positions),
  linesCheck('budget_transfer_line', () => t('MSG.Budget Transfer Line(s) followed are invalid'), positions),
  linesCheck(
    'budget_line',
    () => t('MSG.Custom Line(s) followed are invalid'),
    (_failing, view) => [budgetTitle(view)],
  ),
];
const timeLines = linesCheck(
  'time_line',
  () => t('MSG.Time Line(s) followed are invalid'),
  (failing) => failing.map(({ line }) => line.line_date),
);

function expenseCurrencies(view: ClaimView): Fault | undefined {
  const index = getLineData(view, 'claim_line').findIndex(({ receipt_currency: own, expenses }, at) => {
    const { hash } = getLineDocumentColumnsByPath(view, 'claim_line', at);
    const showsBoth = isYes(hash.receipt_currency?.enabled_flag) && isYes(hash.receipts?.enabled_flag);
    return showsBoth && own && expenses?.receipt_currency && own !== expenses.receipt_currency;
  });
  if (index < 0) return undefined;
  const title = t('MSG.Currency on line must be the same as expense');
  return { title, remedy: { kind: 'line', path: 'claim_line', index } };
}

const isRequired = (block: ConfiguredBlock | undefined) =>
  isYes(block?.enabled_flag) && isYes(block?.required_flag) && !isYes(block?.hidden_flag);

function requiredCustomLines(view: ClaimView): Fault | undefined {
  const hasLine = (typeId: number) => getLineData(view, 'custom_line').some((line) => sameId(line.type_id, typeId));
  for (const block of view.config.blocks ?? []) {
    const typeId = block.custom_type_id;
    if (block.name !== 'custom_line' || !isRequired(block) || !typeId || hasLine(typeId)) continue;
    return {
      title: `${t('MSG.Custom Line(s) followed are required')}${block.title ?? ''}`,
      remedy: isYes(block.read_only) ? undefined : { kind: 'addCustomLine', typeId },
    };
  }
  return undefined;
}

function requiredBudgetLine(view: ClaimView): Fault | undefined {
  const block = getLineBlockByPath(view, 'budget_line');
  if (!isRequired(block) || isYes(block?.read_only) || getLineData(view, 'budget_line').length > 0) return undefined;
  const title = `${t('MSG.Custom Line(s) followed are required')} ${budgetTitle(view)}`;
  return { title, remedy: { kind: 'addBudgetLine' } };
}

function allocations(view: ClaimView): Fault | undefined {
  const lines = getLineData(view, 'claim_line').map((line, index) => ({ line, index }));
  for (const [expenseId, related] of groupBy(lines, ({ line }) => line.expense_id)) {
    const first = related.find(({ line }) => line.expenses);
    if (!expenseId || !first?.line.expenses) continue;
    const types = view.store.baseDataReducer.accumulation_type;
    const { allocatedAmount, expenseAmount } = readAllocation(first.line.expenses, related, view.config, types);
    const violation = getAllocationViolation(allocatedAmount, expenseAmount);
    if (!violation) continue;
    const amounts = {
      expenseAmount: toDecimal(expenseAmount).toFixed(2),
      allocatedAmount: toDecimal(allocatedAmount).toFixed(2),
    };
    return { title: t(violation, amounts), remedy: { kind: 'allocation', index: first.index } };
  }
  return undefined;
}

const SUBMIT_HEADER_CHECKS: Check[] = [precedingDocument, header];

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

const APPROVAL_CHECKS: Check[] = [
  (view, mode) =>
    headerFault(failuresOf(view.claim, definitionsOf(getHeaderDocumentColumns(view)), mode), HEADER_SECTION, ' '),
  claimLines,
  customLines,
  ...budgetLines,
  timeLines,
];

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

function placeOf(view: ClaimView, { type, identifier }: DocumentRuleResult): Remedy {
  if (type === 'claim') return HEADER_SECTION;
  if (type !== 'claim_line' && type !== 'budget_line' && type !== 'time_line') return { kind: 'nowhere' };
  const found = indexedLines(view, type).find(({ line }) => line['_DE:id'] === identifier);
  return found ? { kind: 'line', path: type, index: found.index } : { kind: 'nowhere' };
}

/** Of the engine's own results: those of the header or line whose levels add up highest. */
export function readEngineFault(view: ClaimView, results: readonly DocumentRuleResult[]): Fault | undefined {
  let fault: Fault | undefined;
  let highest = 0;
  for (const group of groupBy(results, ({ type, identifier }) => `${type}_${identifier ?? ''}`).values()) {
    const level = group.reduce((sum, result) => sum + result.level, 0);
    if (level <= highest) continue;
    highest = level;
    const title = group.map(({ message, stringifiedValue }) => joinTexts([message, stringifiedValue], ': ')).join(', ');
    fault = { title, remedy: placeOf(view, group[0]) };
  }
  // The engine misses required fields too, and so ends the run before the check that would mark them.
  if (fault?.remedy === HEADER_SECTION) return { ...fault, invalidColumns: header(view)?.invalidColumns };
  // The engine finds an over-allocation too, but neither names the amounts nor leads to the allocation.
  return fault && (allocations(view) ?? fault);
}
