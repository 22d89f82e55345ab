/*
 * Draws one claim line as a selectable card, under a header for its expense when the row carries a
 * group. The store is read once per render and handed to two plain functions, one for the card's
 * content and one for the header, so both see the same state. Picks are kept by line id in the
 * shared selection: the card toggles its own line, the header its whole group. Where no toggle
 * exists, the press handlers are absent and the tick is disabled.
 */
import { getAttachmentColumns, getLineCountInfo } from '@/common/claim/lineBadges';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { summaryOf, type LineCardHeader, type LineContentProps } from '@/components/UIComponent/cards/cardProps';
import { ItemizeHeaderContent } from '@/components/UIComponent/cards/GroupHeaders';
import { getClaimLineContentProps, getClaimLineItemizeProps } from '@/components/UIComponent/cards/lineCards';
import { getOpenLineTemplates } from '@/components/UIComponent/cards/templates';
import { selectCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { getValidRuleResults } from '@/services/document/ruleResults';
import { readSlot } from '@/services/document/slots';
import type { Selection } from '@/services/lists/useSelection';
import type { AppState } from '@/store';
import { useStoreState } from '@/store/useStoreState';
import { isPickable, withGroupToggled, type LineRow, type PickerParams } from './readPicker';

interface LineCardProps {
  row: LineRow;
  params: PickerParams;
  selection: Selection<LineRow>;
}

function readContent(store: AppState, { row: { line, index }, params }: LineCardProps): LineContentProps {
  const { header_type_id = 0, ApproveFlag = false, ApproveHistoryFlag = false } = params;
  const { claim = {}, config } = readSlot('working', store);
  const templates = getOpenLineTemplates(
    store.globalConfigReducer.global_header_types.hash[header_type_id],
    store.claimHeaderReducer.global_exp_header_type.hash[header_type_id],
    line.type_id,
  );
  // Column sets are looked up by the line's place in claim_line, as attachments are below, so
  // index must be that place and not the row's position on screen.
  const columns = config?.claim_line?.[index]?.columns;
  const results = getValidRuleResults({ store, claim }, claim.val_rule_result ?? [], params);
  const files = getAttachmentColumns(config, 'claim_line', index);
  return {
    ...getClaimLineContentProps(line, { changeable: true, templates, columns }, selectCardMasterData(store)),
    countInfo: getLineCountInfo(results, line, files, 0, 'claim_line', ApproveFlag, ApproveHistoryFlag),
  };
}

function groupHeader(store: AppState, { row, params, selection }: LineCardProps): LineCardHeader | undefined {
  const { line, index, group } = row;
  if (!group || !line.expenses) return undefined;
  const lines = group.map((held) => held.line);
  const coverage = getClaimLineItemizeProps(line.expenses, lines, selectCardMasterData(store));
  // During a binding the header has no toggle, and lines are picked one by one. Otherwise select
  // receives the complete new set: with ids 1 and 2 picked, toggling a group of 0 and 1 gives 0, 1
  // and 2.
  const toggle = params.ExpenseBindingFlag
    ? undefined
    : () => selection.select(withGroupToggled(selection.records, group));
  return {
    testID: `line_itemize_${index}`,
    element: <ItemizeHeaderContent {...coverage} hideDetailFlag />,
    selected: group.every(({ id }) => selection.has(id)),
    selectDisable: !toggle,
    onPress: toggle,
    onPressSelect: toggle,
  };
}

export function LineCard(card: LineCardProps) {
  const { row, params, selection } = card;
  const store = useStoreState();
  const content = readContent(store, card);
  // During a binding, a line whose type is not in validTypeWithExpense gets no toggle, and a
  // missing type is looked up as 0.
  const toggle = isPickable(params, row) ? () => selection.toggle(row.id) : undefined;
  return (
    <ClaimLineContainer
      {...row.frame}
      selectable
      selectLabel={summaryOf(content)}
      selected={selection.has(row.id)}
      selectDisable={!toggle}
      onPress={toggle}
      onPressSelect={toggle}
      header={groupHeader(store, card)}
      testID={`claim_line_cell_${row.index}`}
    >
      <ClaimLineInfoContent {...content} />
    </ClaimLineContainer>
  );
}
