/** The figures of the budget that a line's dimensions name, in the host's information popup. */
import type { BudgetAmounts, BudgetQuery } from '@contract/api/documents';
import type { DocumentLine } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { DocumentBlock } from '@contract/config';
import { getAmountFormat, isEmptyColumnValue } from '@/common/format';
import { asList, asRecords, asText, isPresent, isRecord, isYes } from '@/common/json';
import { subtractMoney } from '@/common/money';
import { oneAtATime } from '@/common/promises';
import { t } from '@/i18n';
import { _HandleError_ } from './alerts';
import { getBudgetBreakdownDetail, getBudgetClaimDetail, getBudgetCurrentDetailBreakdown } from './api/budgets';
import { withBusy } from './host/hud';
import { _ShowNativePicker_ } from './host/pickers';
import type { Navigator } from './navigation';

export interface BudgetView {
  view: 'adjustment' | 'breakdown';
  dimensions: readonly ColumnDefinition[];
  line: DocumentLine;
  block?: Pick<DocumentBlock, 'name' | 'view_block'>;
  /**
   * Only the breakdown requests send it, as 0 when it is left out.
   */
  header_type_id?: number;
  /** The adjustment view also tells what is left to break down, when the server says. */
  withBreakdownBalance?: boolean;
}

const HELD = ['budget_amount', 'frozen_amount'] as const;
const BROKEN_DOWN = ['budget_breakdown_amount', 'budget_breakdown_balance'] as const;
const USED = ['request_amount', 'expense_amount', 'balance_amount'] as const;
/**
 * The order here is the order of the rows in the popup.
 */
const FIGURES = [...HELD, ...USED];

/**
 * One required dimension without a value is enough. Optional ones may stay blank and are then sent
 * as they are.
 */
export function lacksDimension(line: DocumentLine, dimensions: readonly ColumnDefinition[]): boolean {
  return dimensions.some(
    (column) => isYes(column.required_flag) && isEmptyColumnValue(line[column.application_column_name]),
  );
}

/**
 * Turns a line's column into the name the query uses: "budget_column1_out" becomes "column1" and
 * "department_in" becomes "department". The prefix goes only in front of "column", so
 * "budget_account" stays whole.
 */
const dimensionName = (column: string) =>
  column
    .replace(/_out$/, '')
    .replace(/_in$/, '')
    .replace(/^budget_(?=column)/, '');

/**
 * Two columns that shorten to the same name share one key, and the later dimension wins. With both
 * "department_out" and "department_in" listed, only the second value would be sent.
 */
function queryOf({ dimensions, line }: BudgetView): BudgetQuery {
  return Object.fromEntries(dimensions.map(({ application_column_name: name }) => [dimensionName(name), line[name]]));
}

/**
 * Lets a record or a list through, even an empty one. Anything else is reported as a server error
 * here, before a figure is read from it.
 */
function readable<Body>(body: Body): Body {
  if (!isRecord(body) && !Array.isArray(body)) throw new Error(t('MSG.ServerError'));
  return body;
}

async function fetchAdjustmentRows(asked: BudgetView): Promise<string[]> {
  const budget = readable((await getBudgetClaimDetail(queryOf(asked))).data);
  // A tab parts the label from the value in each row. The description is text, so it replaces the
  // amount format that the figures get by default.
  const row = (name: 'description' | 'budget_breakdown_balance' | (typeof FIGURES)[number], show = getAmountFormat) =>
    `${t(`claim.BudgetLine.ViewBudget.${name}`)}\t${show(budget[name])}`;
  // The key's presence decides, not its value: a balance of 0 still gets its row.
  const hasBalance = asked.withBreakdownBalance && 'budget_breakdown_balance' in budget;
  return [
    row('description', asText),
    ...FIGURES.map((name) => row(name)),
    ...(hasBalance ? [row('budget_breakdown_balance')] : []),
  ];
}

type BreakdownFigure = (typeof FIGURES | typeof BROKEN_DOWN)[number] | 'hardcode_adjust_amount';

/**
 * Without a budget the labels still appear, each with nothing after its tab.
 */
function breakdownRows(budget: BudgetAmounts | undefined, names: readonly BreakdownFigure[]): string[] {
  return names.map((name) => `${t(`claim.BudgetLine.Breakdown.${name}`)}\t${getAmountFormat(budget?.[name])}`);
}

/** Of two pools, the block says which are shown. */
function poolRows(pools: readonly BudgetAmounts[], views: readonly unknown[]): string[] {
  const rowsOf = (view: 'brokendown_block' | 'breakdown_block', names: readonly BreakdownFigure[]) => {
    // A record with the key `source_cid` belongs to "breakdown_block", one without it to
    // "brokendown_block", whatever the key holds. If several records fit, the last one counts. If
    // none does, the heading is followed by rows without figures.
    const pool = pools.findLast((record) => 'source_cid' in record === (view === 'breakdown_block'));
    return views.includes(view) ? [t(`claim.BudgetLine.Breakdown.${view}`), ...breakdownRows(pool, names)] : [];
  };
  const giving = rowsOf('brokendown_block', [...HELD, ...BROKEN_DOWN, ...USED]);
  const taking = rowsOf('breakdown_block', FIGURES);
  // The order is fixed, however the block lists its views. The blank row only separates two pools,
  // so a single one has none.
  return [...giving, ...(giving.length > 0 && taking.length > 0 ? ['\n'] : []), ...taking];
}

/**
 * The answer takes one of two forms: a filled list holds pools, while a single record is one
 * budget. The closed block has a request of its own, but its answer is read the same way.
 */
async function fetchBreakdownRows(asked: BudgetView): Promise<string[]> {
  const { block, header_type_id = 0 } = asked;
  const isClosed = block?.name === 'budget_adjustment_breakdown_closed';
  const request = isClosed ? getBudgetCurrentDetailBreakdown : getBudgetBreakdownDetail;
  const body = readable((await request({ header_type_id, ...queryOf(asked) })).data);
  if (Array.isArray(body) && body.length > 0) return poolRows(asRecords(body), asList(block?.view_block));

  // An empty list counts as a budget without figures, so the popup opens with bare labels instead
  // of the message that there is no data.
  const budget = Array.isArray(body) ? {} : body;
  // The adjustment that would bring the balance to zero: 1500 left gives -1500. Without a balance
  // it stays null, since a computed 0 would look like a real figure.
  const hardcode_adjust_amount = isPresent(budget.balance_amount) ? subtractMoney(0, budget.balance_amount) : null;
  return breakdownRows({ ...budget, hardcode_adjust_amount }, [...FIGURES, 'hardcode_adjust_amount']);
}

/** A failed request rejects. */
export const showBudget = oneAtATime(async (from: Pick<Navigator, 'isFocused'>, asked: BudgetView) => {
  // Checked before anything is sent, so an incomplete line costs no request.
  if (lacksDimension(asked.line, asked.dimensions)) return _HandleError_(t('claim.BudgetLine.ViewBudget.ErrorMsg'));
  const info = await withBusy(asked.view === 'breakdown' ? fetchBreakdownRows(asked) : fetchAdjustmentRows(asked));
  // The user may have left the screen during the request. Neither the popup nor the message below
  // may then appear over another screen.
  if (!from.isFocused()) return;
  // Only pools can end up here, when the block names neither view. The other answers have at least
  // their labels.
  if (info.length === 0) return _HandleError_(t('MSG.NoAvailableData'));
  _ShowNativePicker_('', 'pop_info', 'pop_info', { title: t('claim.BudgetLine.ViewBudget'), info });
});
