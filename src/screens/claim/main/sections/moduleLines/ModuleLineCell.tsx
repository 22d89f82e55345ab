/*
 * Draws one time, custom or budget line as a card that can be pressed. The cell reads everything
 * the card needs in one go through `readCardSources`, and `Card` picks the component by the path
 * of the line. Pressing the card opens the line, deleting is offered only where the sources allow
 * it, and adjustment, breakdown and transfer cards can also open the budget.
 */
import type { ColumnDefinition } from '@contract/columns';
import { Touchable } from '@/components/UIComponent/foundation';
import { BaseBudgetLineContent } from '@/components/UIComponent/modules/BaseBudgetLineContent';
import { BudgetLineContainer } from '@/components/UIComponent/modules/BudgetLineContainer';
import { CustomLineContent } from '@/components/UIComponent/modules/CustomLineContent';
import { showBudget } from '@/services/budgets';
import { showFailureOf } from '@/services/failures';
import { useTheme } from '@/store';
import { useScreenValue } from '../../screen/hooks';
import type { CellProps, ClaimScreen, ScreenPartProps } from '../../screen/types';
import { deleteDocumentLine } from '../lines/actChange';
import { showLineDetailByPath } from '../lines/actOpen';
import { readBudgetCard, readCardSources, readDimensionCard, readModuleCard, type CardSources } from './readCards';
import type { ModuleLineRow } from './readRows';

/**
 * Custom lines include their type, as in `CUSTOM_LINE_5_0`. Adjustments and breakdowns keep the
 * lower case of their path, as in `budget_adjustment_line_0`, while the others are put in upper
 * case, as in `BUDGET_LINE_2`.
 */
function testIdOf({ kind, line, index }: ModuleLineRow): string {
  if (kind === 'custom_line') return `CUSTOM_LINE_${line.type_id}_${index}`;
  const isAdjustment = kind === 'budget_adjustment_line' || kind === 'budget_breakdown_line';
  return `${isAdjustment ? kind : kind.toUpperCase()}_${index}`;
}

function viewBudget(screen: ClaimScreen, { path, line, block }: CardSources, dimensions: ColumnDefinition[]) {
  // Transfers have no view of their own and share the one of the adjustments.
  const view = path === 'budget_breakdown_line' ? 'breakdown' : 'adjustment';
  const header_type_id = screen.state.headerTypeId;
  return showBudget(screen.navigator, { view, dimensions, line, block, header_type_id, withBreakdownBalance: true });
}

function Card({
  screen,
  sources,
  onPressDelete,
}: ScreenPartProps & { sources: CardSources; onPressDelete?: () => void }) {
  // Called before the early returns, since a hook must run on each render whichever card is drawn.
  const theme = useTheme();
  if (sources.path === 'time_line' || sources.path === 'custom_line')
    return <CustomLineContent {...readModuleCard(sources)} onPressDelete={onPressDelete} />;
  if (sources.path === 'budget_line')
    return <BaseBudgetLineContent {...readBudgetCard(sources)} onPressDelete={onPressDelete} />;
  // Only adjustments, breakdowns and transfers get here, after the other three paths have returned
  // above.
  return (
    <BudgetLineContainer
      {...readDimensionCard(sources, (dimensions) => showFailureOf(viewBudget(screen, sources, dimensions)))}
      tintColor={theme.action.positive.primary}
      onPressDelete={onPressDelete}
    />
  );
}

export function ModuleLineCell({ row, screen }: CellProps<ModuleLineRow>) {
  // Read once and shared, so that the card and its delete button are decided from the same state.
  const sources = useScreenValue(screen, () => readCardSources(screen, row));
  // The line is addressed by path and index, so `row.index` must be its place in the claim's own
  // list.
  const remove = () => showFailureOf(deleteDocumentLine(screen, row.kind, row.index));
  return (
    <Touchable
      role="link"
      pressedOpacity={0.8}
      testID={testIdOf(row)}
      onPress={() => showLineDetailByPath(screen, row.kind, row.index)}
    >
      <Card screen={screen} sources={sources} onPressDelete={sources.deletable ? remove : undefined} />
    </Touchable>
  );
}
