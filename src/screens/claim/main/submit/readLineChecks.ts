/** The checks of a document's lines. */
import type { DocumentLine, LinePath } from '@contract/claim';
import type { ConfiguredBlock } from '@contract/engine';
import { getAllocationViolation, readAllocation } from '@/common/claim/allocation';
import { isYes, sameId } from '@/common/json';
import { groupBy, unique } from '@/common/lists';
import { toDecimal } from '@/common/money';
import { t } from '@/i18n';
import { getLineBlockByPath, getLineData, getLineDocumentColumnsByPath } from '../facts/document';
import type { ClaimView } from '../screen/types';
import { definitionsOf, failuresOf, type Check, type Fault } from './faults';

/**
 * `index` is the position in the claim's full array. It is taken before any filtering or grouping,
 * so a remedy still points to the right line afterwards.
 */
interface IndexedLine {
  line: DocumentLine;
  index: number;
}

export const indexedLines = (view: ClaimView, path: LinePath): IndexedLine[] =>
  getLineData(view, path).map((line: DocumentLine, index) => ({ line, index }));

/** Checks every line of an array. Failing lines for which `name` finds no name at all stop nothing. */
function linesCheck(
  path: LinePath,
  lead: () => string,
  name: (failing: IndexedLine[], view: ClaimView) => readonly unknown[],
): Check {
  // The checks are built while the module loads, but `lead` is called only here, so the title is
  // in the language in force when the check runs.
  return (view, mode) => {
    const failing = indexedLines(view, path).filter(
      ({ line, index }) => failuresOf(line, definitionsOf(getLineDocumentColumnsByPath(view, path, index)), mode)[0],
    );
    const [first] = failing;
    const names = name(failing, view).filter(Boolean);
    // Both tests are needed: the naming function of `budget_line` returns a title even when no
    // line fails, and a failing line of an unknown type has no name.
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
  // `names` still runs parallel to `failing` here, so `at` fits both; unnamed entries may only be
  // dropped later, in `linesCheck`. For Taxi, none, Taxi, none, the third goes because `indexOf`
  // finds Taxi at 0, and the two without a type stay.
  return names.filter((name, at) => !failing[at]?.line.type_id || names.indexOf(name) === at);
}

/**
 * Users count from 1: failing lines at 0 and 2 become `#1, #3`, while the remedy keeps index 0.
 */
const positions = (failing: IndexedLine[]) => failing.map(({ index }) => `#${index + 1}`);
/**
 * `||` lets an empty title fall back to the translated one as well.
 */
const budgetTitle = (view: ClaimView) =>
  getLineBlockByPath(view, 'budget_line')?.title || t('claim.action.budget_line');

export const claimLines = linesCheck('claim_line', () => t('MSG.Line(s) followed are invalid'), lineTypeNames);
/**
 * Lines are named by the title of their block, so several failing lines of one block give a single
 * name.
 */
export const customLines = linesCheck(
  'custom_line',
  () => t('MSG.Custom Line(s) followed are invalid'),
  (failing, view) => unique(failing.map(({ line }) => getLineBlockByPath(view, 'custom_line', line.type_id)?.title)),
);
/**
 * An array, to be spread into the lists of checks. Adjustments and transfers are told by position,
 * whereas budget lines share one block title however many of them fail.
 */
export const budgetLines = [
  linesCheck('budget_adjustment_line', () => t('MSG.Budget Adjustment Line(s) followed are invalid'), positions),
  linesCheck('budget_transfer_line', () => t('MSG.Budget Transfer Line(s) followed are invalid'), positions),
  linesCheck(
    'budget_line',
    () => t('MSG.Custom Line(s) followed are invalid'),
    (_failing, view) => [budgetTitle(view)],
  ),
];
export const timeLines = linesCheck(
  'time_line',
  () => t('MSG.Time Line(s) followed are invalid'),
  (failing) => failing.map(({ line }) => line['line_date']),
);

/**
 * Compares only where the line shows both its currency and its receipts, and where both currencies
 * are filled in. A line in USD on an expense in EUR is a fault; a line without a currency is not.
 */
export function expenseCurrencies(view: ClaimView): Fault | undefined {
  const index = getLineData(view, 'claim_line').findIndex(({ receipt_currency: own, expenses }, at) => {
    const { hash } = getLineDocumentColumnsByPath(view, 'claim_line', at);
    const showsBoth = isYes(hash['receipt_currency']?.enabled_flag) && isYes(hash['receipts']?.enabled_flag);
    return showsBoth && own && expenses?.receipt_currency && own !== expenses.receipt_currency;
  });
  if (index < 0) return undefined;
  const title = t('MSG.Currency on line must be the same as expense');
  return { title, remedy: { kind: 'line', path: 'claim_line', index } };
}

/**
 * A hidden block is not demanded, even if it is flagged as required.
 */
const isRequired = (block: ConfiguredBlock | undefined) =>
  isYes(block?.enabled_flag) && isYes(block?.required_flag) && !isYes(block?.hidden_flag);

/**
 * One line of the type satisfies its block. A read-only block still raises the fault, but without
 * a remedy, as the user cannot add the line.
 */
export function requiredCustomLines(view: ClaimView): Fault | undefined {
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

/**
 * Unlike a required custom line, a read-only budget block raises no fault at all.
 */
export function requiredBudgetLine(view: ClaimView): Fault | undefined {
  const block = getLineBlockByPath(view, 'budget_line');
  if (!isRequired(block) || isYes(block?.read_only) || getLineData(view, 'budget_line').length > 0) return undefined;
  const title = `${t('MSG.Custom Line(s) followed are required')} ${budgetTitle(view)}`;
  return { title, remedy: { kind: 'addBudgetLine' } };
}

/**
 * Lines that share an expense are judged together, because each may fit while their sum does not:
 * 60 and 60 exceed an expense of 100.
 */
export function allocations(view: ClaimView): Fault | undefined {
  const lines = getLineData(view, 'claim_line').map((line, index) => ({ line, index }));
  for (const [expenseId, related] of groupBy(lines, ({ line }) => line.expense_id)) {
    const first = related.find(({ line }) => line.expenses);
    // Lines without an expense form a group of their own, which has nothing to be measured
    // against. The first line that carries the expense's data speaks for its group, and the remedy
    // points to it.
    if (!expenseId || !first?.line.expenses) continue;
    const types = view.store.baseDataReducer.accumulation_type;
    const { allocatedAmount, expenseAmount } = readAllocation(first.line.expenses, related, view.config, types);
    const violation = getAllocationViolation(allocatedAmount, expenseAmount);
    if (!violation) continue;
    // Two decimals are for the message only. The violation has already been decided on the amounts
    // as they were read.
    const amounts = {
      expenseAmount: toDecimal(expenseAmount).toFixed(2),
      allocatedAmount: toDecimal(allocatedAmount).toFixed(2),
    };
    return { title: t(violation, amounts), remedy: { kind: 'allocation', index: first.index } };
  }
  return undefined;
}
