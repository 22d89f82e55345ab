/*
 * Carries out what the user does with invoices: picking originals for a request, removing one of
 * them, and opening a red letter. Picking and removing both start from the referenced invoices in
 * original_output_invoice. Removal writes a shortened list back through an edit, whereas opening a
 * red letter only fetches its detail and navigates.
 */
import type { ClaimHeader } from '@contract/claim';
import type { OutputInvoiceRecord, RedConfirmation } from '@contract/expense';
import { formatRedConfirmationToInvoice } from '@/common/claim/redConfirmation';
import { getRedConfirmDetailColumnArray } from '@/common/columns/staticSets';
import { asRecord, isRecord } from '@/common/json';
import { showIssuedInvoice } from '@/components/UIComponent/expense/outputInvoices';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { fetchRedConfirmationDetail } from '@/services/api/documents';
import { settleForChild } from '@/services/document/editing';
import { refusal } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { editClaim } from '../../bridge/edit';
import type { ClaimScreen } from '../../screen/types';
import { referencedInvoices, type RedRow } from './readInvoices';

/**
 * Serves both as the name in the column configuration and as the path of the edit, so the two must
 * stay the same.
 */
const COLUMN = 'original_output_invoice';

export async function importRequestInvoice(screen: ClaimScreen): Promise<void> {
  if (!(await settleForChild(screen))) return;
  // Read after the wait, so that the picker starts from the claim as it stands once settling is
  // done.
  const original = referencedInvoices(screen);
  screen.navigator.push('RequestInvoice', {
    GoBackFlag: true,
    scope: asRecord(screen.config.columns?.hash[COLUMN]?.scope),
    used: original.map(({ output_invoice_id }) => output_invoice_id),
    original,
  });
}

export async function deleteRequestInvoice(screen: ClaimScreen, invoice: OutputInvoiceRecord): Promise<void> {
  const question = { title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true };
  if (!(await confirm(question))) return;
  // By its id, since its position may have changed while the question stood.
  const isKept = (other: OutputInvoiceRecord) => other.output_invoice_id !== invoice.output_invoice_id;
  // The list is built from the claim handed to the function, not from the one on screen when the
  // question was asked. With ids 4, 7 and 9, deleting 7 writes 4 and 9.
  const edits = (claim: ClaimHeader) => [{ path: COLUMN, value: referencedInvoices({ claim }).filter(isKept) }];
  await withBusy(editClaim(screen, edits), t('HUD.Processing'));
}

async function fetchConfirmation(id: number): Promise<RedConfirmation> {
  const detail = (await fetchRedConfirmationDetail(id)).data?.data;
  // An answer without a record ends here, so openRedLetter never formats or shows an empty detail.
  if (!isRecord(detail)) throw refusal(t('MSG.ServerError'));
  return detail;
}

/** A confirmation and its red invoice are two views of one record. */
export async function openRedLetter({ navigator }: ClaimScreen, { kind, data }: RedRow): Promise<void> {
  const id = data.red_letter_confirmation_id;
  if (typeof id !== 'number') return;
  const detail = await withBusy(fetchConfirmation(id));
  // The user may have left during the fetch; pushing then would open a page over another screen.
  if (!navigator.isFocused()) return;
  if (kind === 'red_invoice') showIssuedInvoice(navigator, id, formatRedConfirmationToInvoice(detail));
  else navigator.push('CustomColumnInfo', { DataSource: detail, ColumnArray: getRedConfirmDetailColumnArray() });
}
