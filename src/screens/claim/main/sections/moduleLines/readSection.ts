/** The headings and buttons of the sections of time, budget and custom lines. */
import type { ConfiguredBlock } from '@contract/engine';
import { listColumns } from '@/common/columns/definition';
import { isBatchCreatable } from '@/common/columns/types';
import { joinWords } from '@/common/format';
import { asRecords, asText, isNonEmptyText, isYes } from '@/common/json';
import type { ActionButtonItem, ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import { t } from '@/i18n';
import { getLineBlockByPath, getLineData } from '../../facts/document';
import { isBlockOpen, isClaimChangable } from '../../facts/rights';
import { extraAction, sectionButton } from '../../list/sectionButton';
import type { ClaimActionItem } from '../../screen/enums';
import type { ClaimScreen, Heading } from '../../screen/types';
import { addNewLine, batchAddNewCustomLine } from '../lines/actAdd';
import { recalculateBudgetLines, runLineLinkage } from '../lines/actChange';
import { readModuleRows, type ModulePath } from './readRows';

/**
 * Enabled buttons after the third are left out.
 */
const MAX_LINKAGE_BUTTONS = 3;

/**
 * The count comes from the section's own rows, so a custom section counts the lines of its type
 * and not the whole shared array.
 */
export function readHeading(screen: ClaimScreen, path: ModulePath, entry: ClaimActionItem): Heading {
  // Budget and custom sections alone can be marked as required, and a claim that can't be changed
  // marks none, whatever the block's required_flag says.
  const mayBeRequired = (path === 'budget_line' || path === 'custom_line') && isClaimChangable(screen);
  // Any other path gives false here, which is no text and so leaves the hint out. Each type has a
  // summary of its own: type 12 reads `_DE:custom_block_summary:12`.
  const summary = path === 'custom_line' && screen.claim[`_DE:custom_block_summary:${entry.custom_type_id}`];
  return {
    count: readModuleRows(screen, path, entry).length,
    required: mayBeRequired && isYes(getLineBlockByPath(screen, path, entry.custom_type_id)?.required_flag),
    hint: isNonEmptyText(summary) ? { description: summary } : undefined,
  };
}

function readCustomButtons(screen: ClaimScreen, block: ConfiguredBlock | undefined, entry: ClaimActionItem) {
  const { custom_type_id: id, title } = entry;
  // The id goes into the added line and into both test IDs, so an entry without one gets no
  // buttons.
  if (!id) return [];
  const add = sectionButton(t('claim.Add') + title, 'SectionActionAdd', `CLAIM_ACTION_add_custom_line_${id}`, () =>
    addNewLine(screen, 'custom_line', { customTypeId: id }),
  );
  // The first column in list order that has the flag and a type fit for batches wins. Later ones
  // are ignored, so a section has one batch button at most.
  const batchColumn = listColumns(block?.columns).find(
    (column) => isYes(column.batch_create_flag) && isBatchCreatable(column.column_type),
  );
  if (!batchColumn) return [add];
  const addBatch = () => batchAddNewCustomLine(screen, batchColumn.application_column_name, id);
  const testID = `CLAIM_ACTION_batch_add_custom_line_${id}`;
  return [add, sectionButton(joinWords(t('claim.BatchAdd'), title), 'SectionActionAdd', testID, addBatch)];
}

/** Time lines follow from the header's dates, and are never added by hand. */
export function readButtons(screen: ClaimScreen, path: ModulePath, entry: ClaimActionItem): ActionButtonItem[] {
  const block = getLineBlockByPath(screen, path, entry.custom_type_id);
  // This must come before the branch for custom lines, which doesn't check again whether the block
  // is open.
  if (path === 'time_line' || !isBlockOpen(screen, block)) return [];
  if (path === 'custom_line') return readCustomButtons(screen, block, entry);
  const add = () => addNewLine(screen, path);
  return [sectionButton(t('claim.Add') + entry.title, 'SectionActionAdd', `CLAIM_ACTION_add_${path}`, add)];
}

/**
 * Both actions convert between ratio and amount on lines that exist, so they need at least one
 * line, an open block and a configured source for the amount.
 */
function readBudgetActions(screen: ClaimScreen, block: ConfiguredBlock | undefined): ExtraActionItem[] {
  const hasLines = getLineData(screen, 'budget_line').length > 0;
  if (!hasLines || !isBlockOpen(screen, block) || !isNonEmptyText(block?.budget_amount_source)) return [];
  return [
    extraAction(t('claim.BudgetLine.ratio_to_amount'), 'SectionHeaderRatioToAmount', 'BudgetLineRatioToAmount', () =>
      recalculateBudgetLines(screen, 'ratio_to_amount'),
    ),
    extraAction(t('claim.BudgetLine.amount_to_ratio'), 'SectionHeaderAmountToRatio', 'BudgetLineAmountToRatio', () =>
      recalculateBudgetLines(screen, 'amount_to_ratio'),
    ),
  ];
}

function readLinkageActions(screen: ClaimScreen, block: ConfiguredBlock | undefined): ExtraActionItem[] {
  // Disabled buttons go before the cut, so they take no place: of five buttons with the first two
  // disabled, the last three show. Cutting first would leave one.
  return asRecords(block?.buttons)
    .filter(({ enabled_flag }) => isYes(enabled_flag))
    .slice(0, MAX_LINKAGE_BUTTONS)
    .map(({ id, code, button_name, button_position }) => {
      const testID = `${asText(button_position)}_${asText(code)}`;
      return extraAction(asText(button_name), 'SectionHeaderDefault', testID, () => runLineLinkage(screen, id));
    });
}

export function readExtraActions(screen: ClaimScreen, path: ModulePath, entry: ClaimActionItem): ExtraActionItem[] {
  // Linkage buttons need no more than this right, while the budget actions also ask for an open
  // block. The adjustment, breakdown and transfer lines have no extra actions.
  if (!isClaimChangable(screen)) return [];
  const block = getLineBlockByPath(screen, path, entry.custom_type_id);
  if (path === 'budget_line') return readBudgetActions(screen, block);
  return path === 'time_line' || path === 'custom_line' ? readLinkageActions(screen, block) : [];
}
