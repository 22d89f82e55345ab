/*
 * Ties each invoice section to the function that lists its rows and each row kind to the cell that
 * draws it. A section's kind is also its key under cells, so a new kind needs an entry in both.
 * Only the requested invoices have a button of their own; the other sections just show what the
 * claim or its external resource holds.
 */
import { asRecords } from '@/common/json';
import { t } from '@/i18n';
import { mayImportRequestInvoice } from '../../list/catalogue';
import { sectionButton } from '../../list/sectionButton';
import type { Cells, Room, Section } from '../../screen/types';
import { importRequestInvoice } from './actInvoices';
import { InvoiceCell, RedLetterCell } from './InvoiceCells';
import { listRows, referencedInvoices, resourceRows, type InvoiceRow, type RedRow } from './readInvoices';

const requested: Section = {
  actions(screen) {
    // Without this right the import button is missing, but the rows are still listed.
    if (!mayImportRequestInvoice(screen)) return [];
    const pick = () => importRequestInvoice(screen);
    return [sectionButton(t('claim.Import'), 'SectionActionImport', 'CLAIM_ACTION_request_invoice', pick)];
  },
  rows: (screen) => listRows('request_invoice', referencedInvoices(screen)),
};

/** The invoices that an invoicing request has led to, or takes back. */
export const invoicesRoom: Room = {
  sections: {
    output_invoice: { rows: ({ claim }) => listRows('output_invoice', asRecords(claim.output_invoice)) },
    blue_invoice: { rows: (screen) => resourceRows(screen, 'blue_invoice') },
    red_confirm: { rows: (screen) => resourceRows(screen, 'red_confirm') },
    red_invoice: { rows: (screen) => resourceRows(screen, 'red_invoice') },
    request_invoice: requested,
  },
  cells: {
    output_invoice: InvoiceCell,
    request_invoice: InvoiceCell,
    blue_invoice: InvoiceCell,
    red_confirm: RedLetterCell,
    red_invoice: RedLetterCell,
  } satisfies Cells<InvoiceRow | RedRow>,
};
