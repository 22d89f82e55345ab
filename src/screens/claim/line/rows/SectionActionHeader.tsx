/*
 * Draws the heading of a group of columns and, if the row carries a budget lookup, a button that
 * opens that budget. Whether a budget is offered was decided when the rows were built; here its
 * absence just leaves the button out. A press lets pending edits settle and then passes the lookup
 * on together with the line's data.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { showBudget } from '@/services/budgets';
import { settle } from '@/services/document/editing';
import { useTheme } from '@/store';
import { getLineBlock } from '../facts/line';
import type { LineScreen } from '../screen/types';
import type { BudgetLookup, RowProps } from './row';

async function viewBudget(screen: LineScreen, budget: BudgetLookup): Promise<void> {
  await settle();
  // Taken from the screen after the wait, not before it, so that a line or claim replaced on the
  // screen while edits settled is the one looked up.
  const { navigator, line, claim } = screen;
  // The lookup brings the view and the dimensions; the line, its block and the header type
  // complete it.
  await showBudget(navigator, { ...budget, line, block: getLineBlock(screen), header_type_id: claim.header_type_id });
}

/** The title of a group of columns, with the way to the budget that its dimensions name. */
export function SectionActionHeader({ screen, row: { title, budget } }: RowProps<'section_header'>) {
  const { primary } = useTheme().theme;
  return (
    <View style={[styles.row, styles.header]}>
      <Text role="heading" weight="bold" numberOfLines={2} style={styles.title}>
        {title}
      </Text>
      {budget && (
        <Touchable testID="line_view_budget_out" onPress={() => viewBudget(screen, budget)} style={styles.row}>
          <Icon name="ApproveViewBudget" size={14} color={primary} />
          <Text color={primary}>{t('claim.BudgetLine.ViewBudget')}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  header: { paddingHorizontal: space.lg, backgroundColor: surface.page },
  title: { flex: 1 },
});
