/** Presses on header fields, and the values that come back from the host and from picker screens. */
import type { ColumnDefinition } from '@contract/columns';
import { generateGoodsTransportColumns } from '@/common/columns/staticSets';
import { editAttachmentCategories, takeCategories } from '@/components/columns/attachments';
import type { ColumnForm, DocumentForm } from '@/components/columns/form';
import { takeListAnswer, withFields } from '@/components/columns/hostAnswer';
import { openColumnEditor } from '@/components/columns/openColumnEditor';
import { valueEdits } from '@/common/columns/values';
import { t } from '@/i18n';
import { settle } from '@/services/document/editing';
import { withBusy } from '@/services/host/hud';
import type { HandBack, ModifyParams } from '@/services/navigation';
import { editClaim, editHeader } from '../../bridge/edit';
import { attachesToClaim } from '../../facts/columnRights';
import { getHeaderDocumentColumns } from '../../facts/document';
import { getProjectColumns } from '../../facts/headerColumns';
import { isInRevision } from '../../facts/rights';
import type { ClaimScreen, ClaimView } from '../../screen/types';
import { generateModification, headerForm } from './headerForm';
import type { ColumnRow } from './readHeader';

/** What was typed last may narrow the values that the column offers, so its editor opens on the column as it is then. */
export async function pressColumn(screen: ClaimScreen, form: ColumnForm, { kind, column }: ColumnRow): Promise<void> {
  await settle();
  if (!screen.navigator.isFocused()) return;
  const config = kind === 'revision_column' ? screen.store.claimHeaderReducer.versionDocumentConfig : screen.config;
  const latest = column.source ? undefined : config.columns?.hash[column.application_column_name];
  openColumnEditor(form, latest ?? column);
}

/** The host answers under a bare name, which may be that of a field in a sub-record. */
function findColumn(view: ClaimView, name: string): ColumnDefinition | undefined {
  const ofSubRecords = () => [...getProjectColumns(view), ...generateGoodsTransportColumns()];
  return (
    getHeaderDocumentColumns(view).hash[name] ??
    ofSubRecords().find((column) => column.application_column_name === name)
  );
}

/** The header that a column of files belongs to: during a revision that of an approver is the claim itself. */
function fileForm(screen: ClaimScreen, column: ColumnDefinition): DocumentForm {
  return headerForm(screen, { former: attachesToClaim(screen, column) });
}

/** The first key decides: a list comes alone, all other values are written in one run. */
export function setHeaderValues(screen: ClaimScreen, values: Record<string, unknown>): Promise<unknown> | undefined {
  const [name] = Object.keys(values);
  if (!name) return undefined;
  const columnOf = (key: string) => findColumn(screen, key);
  const column = columnOf(name);
  const former = attachesToClaim(screen, column);
  const form = headerForm(screen, { former });
  // The host's page of a read-only field opens too, and may answer all the same.
  if (column && !form.isEditable(column)) return undefined;
  const typing = former || !isInRevision(screen);
  return (
    takeListAnswer(form, column, values[name], { typing }) ??
    editHeader(screen, (claim) => valueEdits(claim, withFields(values, columnOf)))
  );
}

function takePickedValue(
  screen: ClaimScreen,
  { application_column_name, source, new_value, extra_info }: ModifyParams,
) {
  if (!application_column_name) return undefined;
  // A revision holds header fields only, so new lines go to the claim itself.
  const run = source?.includes('custom_line') ? editClaim : editHeader;
  const edit = run(screen, (claim) =>
    generateModification(claim, { application_column_name, source }, new_value, extra_info),
  );
  return withBusy(edit, t('HUD.Processing'));
}

export function takeHeaderResult(screen: ClaimScreen, result: HandBack<'ClaimMain'>): Promise<unknown> | undefined {
  const { AttachmentCategoryEditFlag, application_column_name: name, attachments } = result;
  const column = AttachmentCategoryEditFlag && name ? findColumn(screen, name) : undefined;
  if (column) return takeCategories(fileForm(screen, column), column, attachments);
  return result.ModifyFlag ? takePickedValue(screen, result.ModifyParams ?? {}) : undefined;
}

/** Opens the category editor on an attachments column; with `validate`, it points out the missing categories. */
export async function editAttachmentCategory(
  screen: ClaimScreen,
  name = 'attachments',
  validate = false,
): Promise<void> {
  const column = findColumn(screen, name);
  if (column) await editAttachmentCategories(fileForm(screen, column), column, validate);
}
