/** The rows of the preceding documents, the advances and the following documents. */
import type { ClaimHeader } from '@contract/claim';
import type { LinkType } from '@contract/engine';
import { findPrecedingType } from '@/common/claim/links';
import { isPresent } from '@/common/json';
import { groupBy, sortedBy } from '@/common/lists';
import { t, type TextKey } from '@/i18n';
import { getLinkAdvanceArray, getLinkDocumentArray, getLinkDocumentInfo, getLinkedDocument } from '../../facts/links';
import type { ClaimView } from '../../screen/types';

/** With more preceding documents than this, their section starts out as a summary. */
const LinkDocumentContentShrinkCount = 5;

export type TitleRow = { kind: 'link_document_title'; key: string; title: string };
/**
 * Stands in for all title and document rows of the section, with one entry for each link type that
 * occurs.
 */
export type SummaryRow = { kind: 'link_document_summary'; key: string; groups: { title: string; info: string }[] };
/**
 * `test_index` counts differently by section: among preceding documents it is the position in the
 * whole list, titles included; elsewhere it is the position among the documents.
 */
export type DocumentRow = {
  kind: 'link_document_detail';
  key: string;
  record: ClaimHeader;
  test_index: number;
  view_only: boolean;
};
export type LinkRow = TitleRow | SummaryRow | DocumentRow;

/**
 * The order here is the order on the screen. A document whose link type is not listed gets no row.
 */
const GROUPS: [LinkType, TextKey][] = [
  ['HL', 'claim.LinkHeaderLine'],
  ['H', 'claim.LinkHeader'],
  ['MH', 'claim.LinkHeader(M)'],
  ['L', 'claim.LinkLine'],
];

/**
 * Ids without document info are dropped, so the result can be shorter than `ids`.
 */
const recordsOf = (view: ClaimView, ids: number[]) => ids.map((id) => getLinkDocumentInfo(view, id)).filter(isPresent);

/**
 * The prefix keeps keys apart when the same document appears in more than one section.
 */
function documentRow(prefix: string, record: ClaimHeader, test_index: number, view_only: boolean): DocumentRow {
  return { kind: 'link_document_detail', key: `${prefix}_${record.header_id}`, record, test_index, view_only };
}

/**
 * Three documents of the types 8, 3 and 8 become one text, such as "Trip * 1, Report * 2", in the
 * order of the type ids. A type missing from the store shows as "---".
 */
function countByType({ store }: ClaimView, records: ClaimHeader[]): string {
  const types = store.claimHeaderReducer.global_exp_header_type.hash;
  const byType = [...groupBy(records, ({ header_type_id }) => header_type_id ?? 0)];
  return sortedBy(byType, ([typeId]) => typeId)
    .map(([typeId, { length }]) => `${types[typeId]?.type ?? '---'} * ${length}`)
    .join(', ');
}

const precedingRecords = (view: ClaimView) => recordsOf(view, getLinkDocumentArray(view));

/**
 * Exactly five documents are still listed one by one; the summary starts at six.
 */
const areMany = (records: ClaimHeader[]) => records.length > LinkDocumentContentShrinkCount;

export const hasManyPreceding = (view: ClaimView) => areMany(precedingRecords(view));

/**
 * Groups the documents by link type, then gives either one summary row or a title followed by its
 * documents for each group.
 */
export function readPrecedingRows(view: ClaimView): LinkRow[] {
  const all = precedingRecords(view);
  // Documents of an unknown type land under the key `undefined`, which no entry of `GROUPS` asks
  // for.
  const byLinkType = groupBy(all, ({ header_type_id }) => findPrecedingType(view.misc, header_type_id)?.link_type);
  const groups = GROUPS.flatMap(([linkType, caption]) => {
    const records = byLinkType.get(linkType);
    return records ? { key: `link_document_${linkType.toLowerCase()}`, title: t(caption), records } : [];
  });

  // The limit is checked against all records, not only the grouped ones. Once the user has
  // expanded the section, the full list is shown whatever its length.
  if (areMany(all) && !view.state.expandSectionList.includes('link_document')) {
    const counted = groups.map(({ title, records }) => ({ title, info: countByType(view, records) }));
    return [{ kind: 'link_document_summary', key: 'link_document_summary', groups: counted }];
  }
  const rows: LinkRow[] = [];
  for (const { key, title, records } of groups) {
    rows.push({ kind: 'link_document_title', key: `${key}_title`, title });
    // The index is taken before the row is added: after a title at 0 the documents get 1 and 2,
    // and after the next title at 3 the following one gets 4.
    for (const record of records) rows.push(documentRow(key, record, rows.length, false));
  }
  return rows;
}

/**
 * Advances have no titles and no summary, and their rows are view only.
 */
export function readAdvanceRows(view: ClaimView): DocumentRow[] {
  const advances = recordsOf(view, getLinkAdvanceArray(view));
  return advances.map((record, index) => documentRow('link_advance_header', record, index, true));
}

/**
 * Uses the records as they come from `getLinkedDocument`, without a lookup by id.
 */
export function readFollowingRows(view: ClaimView): DocumentRow[] {
  return getLinkedDocument(view).map((record, index) => documentRow('linked_document_header', record, index, true));
}
