/*
 * Condenses a document type and its usable line types into the id lists and hashes of a
 * `DocumentMisc`. Line types are split into advances and ordinary ones, and the ordinary ids also
 * serve as the default for what can be linked from preceding documents. Optional lists that are
 * missing come out empty.
 */
import type { AssignedLineType, DocumentTypeDefinition, PrecedingTypeDefinition } from '@contract/documentTypes';
import type { DocumentMisc, PrecedingHeaderType } from '@contract/engine';

/** A line type that documents of a type may use, with the company-wide columns merged in. */
export interface UsableLineType extends AssignedLineType {
  internal_type?: string;
}

export const isAdvanceType = (type: { internal_type?: unknown }): boolean => type.internal_type === 'advance';

/**
 * Independent of the split into advances and ordinary types, so an id can stand in both lists.
 */
const takesExpenses = (type: UsableLineType) =>
  type.columns.some((column) => column.column_type === 'receipt' && column.enabled_flag === 'Y');

const idsOf = (types: readonly UsableLineType[]) => types.map((type) => type.line_type_id);

function describePreceding(preceding: PrecedingTypeDefinition, ordinaryTypes: number[]): PrecedingHeaderType {
  const { type_id, link_type, enabled = 'Y', link_source, link_override } = preceding;
  // Only the link types L and HL get lines. An explicit empty list stays empty; only a missing one
  // falls back to the ordinary types.
  const linkable = link_type === 'L' || link_type === 'HL' ? (preceding.line_type_ids ?? ordinaryTypes) : [];
  // The ids become strings so that the list's entries equal the keys of the hash.
  const list = linkable.map(String);
  const hash = Object.fromEntries(list.map((id) => [id, { link_flag: 'Y' as const }]));
  return { type_id, link_type, enabled, link_source, link_override, lines: { list, hash } };
}

/**
 * A custom line block counts unless its flag is 'N', so one without a flag is included. If a
 * returning type is listed twice, the hash keeps the later kind, while the list keeps both
 * entries.
 */
export function describeMisc(type: DocumentTypeDefinition, lineTypes: readonly UsableLineType[]): DocumentMisc {
  const ordinary = lineTypes.filter((lineType) => !isAdvanceType(lineType));
  const returning = type.returning_types ?? [];
  return {
    validNormalType: idsOf(ordinary),
    validAdvanceType: idsOf(lineTypes.filter(isAdvanceType)),
    validTypeWithExpense: idsOf(lineTypes.filter(takesExpenses)),
    validCustomType: (type.blocks ?? []).flatMap((block) =>
      block.name === 'custom_line' && block.enabled_flag !== 'N' && block.custom_type_id ? block.custom_type_id : [],
    ),
    validExpenseSource: type.expense_sources ?? [],
    returningData: {
      returningTargetType: [...new Set(returning.map(({ kind }) => kind))],
      returningAssign: {
        list: returning.map(({ type_id }) => String(type_id)),
        hash: Object.fromEntries(returning.map(({ type_id, kind }) => [type_id, { trv_internal_type: kind }])),
      },
    },
    precedingHeaderTypes: (type.preceding_types ?? []).map((preceding) =>
      describePreceding(preceding, idsOf(ordinary)),
    ),
    followingHeaderTypes: type.following_types ?? [],
  };
}
