/** Presses on header fields, and the values that come back from the host and from picker screens. */
import type { ColumnDefinition } from '@contract/columns';
import { generateGoodsTransportColumns } from '@/common/columns/staticSets';
import { asList } from '@/common/json';
import { t } from '@/i18n';
import { withBusy } from '@/services/host/hud';
import type { HandBack, ModifyParams } from '@/services/navigation';
import { editAttachmentCategories } from '../../../columns/attachments';
import { takeAttachments } from '../../../columns/attachmentTyping';
import { isCredentialColumn, recogniseCredential } from '../../../columns/credentials';
import type { ColumnForm } from '../../../columns/form';
import { openColumnEditor } from '../../../columns/openColumnEditor';
import { editHeader, settle } from '../../bridge/edit';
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

/** The first key decides: files and cities come alone, as JSON text; all other values are written in one run. */
export function setHeaderValues(screen: ClaimScreen, values: Record<string, unknown>): Promise<unknown> | undefined {
  const [first] = Object.entries(values);
  if (!first) return undefined;
  const [name, value] = first;
  const column = findColumn(screen, name);
  const form = headerForm(screen);
  if (column && isCredentialColumn(column)) return recogniseCredential(form, column, value);
  if (column?.column_type === 'attachments')
    return takeAttachments(form, column, value, { typing: !isInRevision(screen) });
  if (column?.column_type === 'cities') return form.write(column, () => asList(value));
  return editHeader(screen, (claim) =>
    Object.entries(values).flatMap(([key, picked]) =>
      generateModification(claim, findColumn(screen, key) ?? { application_column_name: key }, picked),
    ),
  );
}

function takePickedValue(
  screen: ClaimScreen,
  { application_column_name, source, new_value, extra_info }: ModifyParams,
) {
  if (!application_column_name) return undefined;
  const edit = editHeader(screen, (claim) =>
    generateModification(claim, { application_column_name, source }, new_value, extra_info),
  );
  return withBusy(edit, t('HUD.Processing'));
}

export function takeHeaderResult(screen: ClaimScreen, result: HandBack): Promise<unknown> | undefined {
  const { AttachmentCategoryEditFlag, application_column_name: path, attachments = [] } = result;
  if (AttachmentCategoryEditFlag) return path ? editHeader(screen, [{ path, value: attachments }]) : undefined;
  return result.ModifyFlag ? takePickedValue(screen, result.ModifyParams ?? {}) : undefined;
}

/** Opens the category editor on an attachments column; with `validate`, it points out the missing categories. */
export async function editAttachmentCategory(
  screen: ClaimScreen,
  name = 'attachments',
  validate = false,
): Promise<void> {
  const column = findColumn(screen, name);
  if (column) await editAttachmentCategories(headerForm(screen), column, validate);
}
