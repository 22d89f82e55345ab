/** The lines that an import has produced, as cards grouped by expense record. */
import { getAttachmentColumns, getLineCountInfo } from '@/common/claim/lineBadges';
import { SummarizeClaimLine } from '@/common/enums';
import { asRecords } from '@/common/json';
import type { RuleResult } from '@contract/rules';
import type { LineContentProps } from '@/components/UIComponent/cards/cardProps';
import {
  getClaimLineContentProps,
  getClaimLineItemizeProps,
  getLineFaultStatus,
  type ItemizeProps,
} from '@/components/UIComponent/cards/lineCards';
import { getGroupClaimLineSection, placeLines, type PlacedLine } from '@/components/UIComponent/cards/lineGroups';
import { getLineTemplates } from '@/components/UIComponent/cards/templates';
import { selectCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import type { AppState } from '@/store';

/**
 * One line with its place in the group. Its index counts through the whole claim, so it can be
 * used for edits and for the configuration, but not as a position among the cards.
 */
export interface QuickLookCard extends Pick<PlacedLine, 'line' | 'index' | 'frame'> {
  cell_key: string;
  /** On the first line of a record. */
  header?: ItemizeProps;
  content: LineContentProps;
}

/** The line types' own templates are read from the full configuration that was loaded with the document. */
function readTemplateSource({ claimHeaderReducer, globalConfigReducer }: AppState) {
  // Yields undefined when the claim's type isn't in the configuration. A claim without a type is
  // looked up under 0.
  const typeId = claimHeaderReducer.claim_header.header_type_id ?? 0;
  const type = globalConfigReducer.global_header_types.hash[typeId];
  // The copy leaves the type in the store untouched; its exp_type_assign is replaced even when the
  // other source has none.
  return type && { ...type, exp_type_assign: claimHeaderReducer.global_exp_header_type.hash[typeId]?.exp_type_assign };
}

/**
 * Reads everything from the state it is given and changes nothing. Without expense ids there are
 * no cards.
 */
export function readCards(state: AppState, expenseIds: readonly number[] = []): QuickLookCard[] {
  const { claim_header: claim, document_config: config } = state.claimHeaderReducer;
  const master = selectCardMasterData(state);
  const templateSource = readTemplateSource(state);
  // Taken out once, as every card counts its own from the same list.
  const ruleResults = asRecords<RuleResult>(claim.val_rule_result);

  return placeLines(getGroupClaimLineSection(claim.claim_line, SummarizeClaimLine.Expense))
    .filter(({ line }) => line.expense_id && expenseIds.includes(line.expense_id))
    .map(({ line, index, frame, groupLines }) => {
      // The configuration's lines run parallel to the claim's, hence the claim's index. It may
      // have no entry for a line, and columns is then undefined.
      const columns = config.claim_line?.[index]?.columns;
      const templates = getLineTemplates(templateSource, line.type_id);
      return {
        line,
        index,
        frame,
        cell_key: `line_${line.line_id}_${line.creation_date}_${index}`,
        header: groupLines && line.expenses ? getClaimLineItemizeProps(line.expenses, groupLines, master) : undefined,
        content: {
          ...getClaimLineContentProps(line, { changeable: true, templates, columns }, master),
          orderStatus: getLineFaultStatus(line, columns, master),
          countInfo: getLineCountInfo(ruleResults, line, getAttachmentColumns(config, 'claim_line', index)),
        },
      };
    });
}
