/** The rows of the document, project and goods transport sections. */
import type { ColumnDefinition } from '@contract/columns';
import { generateGoodsTransportColumns } from '@/common/columns/staticSets';
import { joinTexts } from '@/common/format';
import { asText, isYes } from '@/common/json';
import { getFndUserFullName } from '@/common/users';
import { t } from '@/i18n';
import { getApproverNode, getHeaderDocumentColumns, getHeaderType, getUserId } from '../../facts/document';
import { getHeaderVersionColumns, getProjectColumns, getShownHeaderColumns } from '../../facts/headerColumns';
import { isClaimChangable, isInRevision } from '../../facts/rights';
import type { ClaimScreen, ClaimView, Heading, Row } from '../../screen/types';

export interface ColumnRow extends Row {
  kind: 'header_column' | 'revision_column';
  column: ColumnDefinition;
}

export interface SubheadingRow extends Row {
  kind: 'section_header';
  title: string;
}

/** Stands for the fields of a project that could not be loaded. */
export interface LackingRow extends Row {
  kind: 'lacking_columns';
}

function columnRow(column: ColumnDefinition): ColumnRow {
  // The source is part of the key because fields from different sources may share a name: source
  // 'a' and name 'b' give 'a_b'.
  return { kind: 'header_column', key: joinTexts([column.source, column.application_column_name], '_'), column };
}

/**
 * The second subheading comes last because it heads the former fields, which `readHeaderRows`
 * appends after these rows.
 */
function readRevisionRows(view: ClaimView): (ColumnRow | SubheadingRow)[] {
  const columns = getHeaderVersionColumns(view.store.claimHeaderReducer.versionDocumentConfig.columns);
  // The suffix of the column keys keeps them apart from the former rows, where the same column may
  // appear again. An empty `revision_name` falls back to the general title, as a missing one does.
  return [
    {
      kind: 'section_header',
      key: 'revision_header',
      title: getHeaderType(view)?.revision_name || t('claim.VersionUpdate'),
    },
    ...columns.map((column): ColumnRow => ({
      kind: 'revision_column',
      key: `${column.application_column_name}-revision`,
      column,
    })),
    { kind: 'section_header', key: 'former_header', title: t('claim.FormerInfo') },
  ];
}

export function readHeaderRows(view: ClaimView): (ColumnRow | SubheadingRow)[] {
  const own = getShownHeaderColumns(getHeaderDocumentColumns(view)).map(columnRow);
  return isInRevision(view) ? [...readRevisionRows(view), ...own] : own;
}

const LACKING: LackingRow = { kind: 'lacking_columns', key: 'project_lacking_columns' };

export function readProjectRows(screen: ClaimScreen): (ColumnRow | LackingRow)[] {
  // These are the values that the remembered rows depend on. If `getProjectColumns` comes to
  // depend on something else, it belongs in this list, or the rows may go stale.
  const inputs = [screen.config.columns, screen.store.baseDataReducer.project_column, isClaimChangable(screen)];
  const rows = screen.remember('project_info', inputs, () => getProjectColumns(screen).map(columnRow));
  // The lacking row is added outside `remember`, so a change of that state shows without being one
  // of the inputs. The remembered array is copied, not extended in place.
  return screen.state.lacksProjectColumns ? [...rows, LACKING] : rows;
}

export function readGoodsTransportRows(screen: ClaimScreen): ColumnRow[] {
  const readOnly = !isClaimChangable(screen);
  // One input is enough, since the columns are built from `readOnly` alone.
  return screen.remember('goods_transport_detail', [readOnly], () =>
    generateGoodsTransportColumns(readOnly).map(columnRow),
  );
}

/** Tells an approver who added them to the route, and for whom they act. */
function readApproverHints(view: ClaimView): string[] {
  const me = getUserId(view);
  // Without an approver node both ids are undefined, and the next line ends with no hints.
  const { user_id, created_by } = getApproverNode(view) ?? {};
  if (!me || !user_id) return [];
  const nameOf = (id: number) => getFndUserFullName(view.store.baseDataReducer.fnd_user_list, id);
  const userName = user_id === me ? t('base.you') : nameOf(user_id);
  // The two hints are independent. If user 5 looks at a node of user 8 created by 3, both appear:
  // 3 added 8, and 5 acts for 8. If the node is that of user 5, only the first remains, with "you"
  // as the name. A node that the viewer created gets no first hint.
  return [
    created_by && created_by !== me
      ? t('claim.ExtraApproverInfoTemplate', { createdByName: nameOf(created_by), userName })
      : '',
    user_id === me ? '' : t('claim.AgentInfoTemplate', { userName }),
  ];
}

export function getHeaderDescriptionInfo(view: ClaimView): Heading['hint'] {
  // The description of the type is shown while the claim can be changed; the approver hints do not
  // depend on that.
  const type = isClaimChangable(view) ? getHeaderType(view) : undefined;
  const own = asText(type?.description).trim();
  const description = joinTexts([own, ...readApproverHints(view)], '\n');
  // Markdown needs a text of the type itself, so hints that stand alone are shown plain. With no
  // text at all there is no hint object.
  return description ? { description, markdown: Boolean(own) && isYes(type?.description_use_markdown) } : undefined;
}
