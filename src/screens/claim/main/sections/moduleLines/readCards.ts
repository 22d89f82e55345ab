/** What the cards of time, custom and budget lines say. */
import type { BudgetLine } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getLineCountInfo } from '@/common/claim/lineBadges';
import { listColumns } from '@/common/columns/definition';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { getDocumentHeaderLineValidationInfo } from '@/common/columns/validation';
import { withLabel } from '@/common/format';
import { asList, asNumber, asText, isYes } from '@/common/json';
import type { BaseBudgetLineContentProps } from '@/components/UIComponent/modules/BaseBudgetLineContent';
import type { BudgetLineContainerProps } from '@/components/UIComponent/modules/BudgetLineContainer';
import { getLineModuleInfoLayout } from '@/components/UIComponent/modules/infoLayout';
import {
  CustomModuleWhiteList,
  getModuleLineProps,
  ModuleLineTypeEnum,
  type ModuleLineProps,
} from '@/components/UIComponent/modules/moduleLineProps';
import { t, type TextKey } from '@/i18n';
import { lacksDimension } from '@/services/budgets';
import { getLineBlockByPath, getLineDocumentColumnsByPath } from '../../facts/document';
import { isBlockOpen, isClaimChangable } from '../../facts/rights';
import type { ClaimScreen } from '../../screen/types';
import { readBadgeSources } from '../lines/readBadges';
import type { ModuleLineRow } from './readRows';

/** All that a card is drawn from. Each member stays the same for as long as the card does. */
export function readCardSources(
  screen: ClaimScreen,
  { kind: path, line, index }: ModuleLineRow & { line: BudgetLine },
) {
  // Lines on one path can belong to different blocks, so the block is looked up with the type of
  // the line.
  const block = getLineBlockByPath(screen, path, line.type_id);
  const changeable = isClaimChangable(screen);
  // Budget and custom lines obey the rights of their own block. The others depend on whether the
  // claim can be changed, so a read-only block does not keep an adjustment from being deleted.
  const followsBlock = path === 'budget_line' || path === 'custom_line';
  // The badge sources are spread first, so the members named below win if a name occurs in both.
  return {
    ...readBadgeSources(screen, path, line),
    path,
    line,
    block,
    changeable,
    deletable: followsBlock ? isBlockOpen(screen, block) : changeable && path !== 'time_line',
    columns: getLineDocumentColumnsByPath(screen, path, index),
    displayTexts: screen.store.claimHeaderReducer.global_display_info,
    period: screen.store.baseDataReducer.gl_period.hash[asNumber(line.budget_period) ?? 0],
  };
}

export type CardSources = ReturnType<typeof readCardSources>;

/**
 * Checks all columns of the line, hidden ones included, so a card can be marked invalid by a
 * column it does not show.
 */
function isValid({ line, columns }: CardSources): boolean {
  return getDocumentHeaderLineValidationInfo(line, listColumns(columns)).validFlag;
}

/**
 * Formats the value by its column definition, with the display texts from the store.
 */
function displayOf({ line, displayTexts }: CardSources, column: ColumnDefinition): string {
  return getBaseColumnValueDisplay(line[column.application_column_name], column, displayTexts, false);
}

export function readModuleCard(sources: CardSources): ModuleLineProps {
  // A block may name a module type that is not on the list. `find` then gives `undefined`, and the
  // line falls back to the default layout.
  const chosen = CustomModuleWhiteList.find((type) => type === sources.block?.mobile_module_type);
  // Time lines are drawn as leave whatever their block says.
  const moduleType = sources.path === 'time_line' ? ModuleLineTypeEnum.leave : (chosen ?? ModuleLineTypeEnum.default);
  return getModuleLineProps({ ...sources, moduleType, validFlag: isValid(sources) });
}

/**
 * The columns that the card shows in fields of their own, named here for the info layout.
 */
const BUDGET_FIGURES = ['budget_amount', 'budget_currency', 'budget_period', 'ratio'];

/**
 * Combines the amount, the ratio and the period with the general info layout and the badge counts.
 * Without a matching period in the store, `period` stays undefined.
 */
export function readBudgetCard(sources: CardSources): BaseBudgetLineContentProps {
  const { line, columns, period, ruleResults, engineResultCount, approveFlag, approveHistoryFlag } = sources;
  // A column with a configured name supplies both the title and the formatted value. Without one,
  // the title is the translated fallback and the number is shown as plain text.
  const figure = (name: string, fallbackTitle: TextKey) => {
    const [column, value] = [columns.hash[name], asNumber(line[name])];
    return column?.end_user_column_name
      ? { value, title: column.end_user_column_name, display: displayOf(sources, column) }
      : { value, title: t(fallbackTitle), display: asText(value) };
  };
  return {
    validFlag: isValid(sources),
    period: period && {
      start_date: asText(period.start_date),
      end_date: asText(period.end_date),
      period_name: asText(period.period_name),
    },
    ratio: figure('ratio', 'claim.BudgetLine.ratio'),
    amount: { ...figure('budget_amount', 'claim.BudgetLine.amount'), currency: asText(line.budget_currency) },
    infoLayout: getLineModuleInfoLayout(sources, BUDGET_FIGURES),
    countInfo: getLineCountInfo(
      ruleResults,
      line,
      [],
      engineResultCount,
      'budget_line',
      approveFlag,
      approveHistoryFlag,
    ),
  };
}

/** One box of dimensions on a card. `views` are the budget views that the line's block names. */
interface Side {
  /**
   * Compared with the `column_group` of each column to decide which dimensions belong in this box.
   */
  group: string;
  title: TextKey;
  /**
   * Tells whether the views permit the budget on this side; `readDimensionCard` adds its own
   * conditions.
   */
  hasBudget(views: readonly unknown[]): boolean;
}

/**
 * Builds both halves of a transfer from the direction, which appears in the group, the title and
 * the view name alike.
 */
const transferSide = (direction: 'out' | 'in'): Side => ({
  group: `dimension_${direction}`,
  title: `claim.BudgetLine.transfer.dimension_${direction}`,
  // A block that names no views offers the budget on both sides. With `['view_transfer_in']`
  // alone, only the in side offers it.
  hasBudget: (views) => views.length === 0 || views.includes(`view_transfer_${direction}`),
});

/**
 * A transfer has two boxes, out before in; an adjustment or a breakdown has one.
 */
function sidesOf({ path }: CardSources): Side[] {
  if (path === 'budget_transfer_line') return [transferSide('out'), transferSide('in')];
  // An adjustment needs no view to be named, whereas a breakdown needs at least one.
  const hasBudget: Side['hasBudget'] = (views) => path === 'budget_adjustment_line' || views.length > 0;
  return [{ group: 'dimension', title: 'claim.BudgetLine.adjustment.dimension', hasBudget }];
}

/** The card of an adjustment, a breakdown or a transfer. */
export function readDimensionCard(
  sources: CardSources,
  showBudget: (dimensions: ColumnDefinition[]) => void,
): Omit<BudgetLineContainerProps, 'tintColor'> {
  const { line, block, changeable } = sources;
  // Hidden columns are left out of the boxes, the comments and the dimensions passed on to the
  // budget, but not out of the validation.
  const shown = listColumns(sources.columns).filter(({ hidden_flag }) => !isYes(hidden_flag));
  const sides = sidesOf(sources);

  const dimensionInfo = sides.map(({ group, title, hasBudget }) => {
    // A column whose group matches no side appears in no box.
    const dimensions = shown.filter(({ column_group }) => column_group === group);
    // While the claim can be changed, the budget may be asked for even with dimensions still
    // empty. Afterwards a gap rules it out, because it can no longer be filled in.
    const isAskable = changeable || !lacksDimension(line, dimensions);
    // All three must hold: the block shows budgets at all, the dimensions allow the question, and
    // the views include this side. Otherwise the handler is undefined and the card has nothing to
    // call.
    const offersBudget = isYes(block?.view_flag) && isAskable && hasBudget(asList(block?.view_block));
    return {
      title: t(title),
      columnValueList: dimensions
        .map((column) => ({
          endUserColumnName: column.end_user_column_name ?? '',
          displayValue: displayOf(sources, column),
        }))
        .filter(({ displayValue }) => displayValue),
      onPressShowBudget: offersBudget ? () => showBudget(dimensions) : undefined,
    };
  });
  // A comments column that belongs to one of the sides is already listed in that box, so it is not
  // repeated below.
  const commentColumn = shown.find(
    (column) =>
      column.application_column_name === 'comments' && !sides.some(({ group }) => group === column.column_group),
  );
  // The comments need both a visible column and a text, and the amount is passed on as a number
  // without a currency.
  return {
    validFlag: isValid(sources),
    adjustmentAmount: asNumber(line.adjustment_amount),
    dimensionInfo,
    comments: commentColumn && line.comments ? withLabel(commentColumn.end_user_column_name, line.comments) : undefined,
  };
}
