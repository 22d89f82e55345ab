import { asList } from '@/common/json';
import { t } from '@/i18n';
import { notBuilt } from '@/services/notBuilt';
import { mayImportRequestInvoice } from '../../list/catalogue';
import { notBuiltRows } from '../../list/notBuiltRows';
import { sectionButton } from '../../list/sectionButton';
import type { Room, Section } from '../../screen/types';

const issued: Section = { rows: (_screen, { key }) => notBuiltRows(key) };

const requested: Section = {
  actions(screen) {
    if (!mayImportRequestInvoice(screen)) return [];
    return [
      sectionButton(t('claim.Import'), 'SectionActionImport', 'CLAIM_ACTION_request_invoice', () =>
        notBuilt('importing invoices to cancel'),
      ),
    ];
  },
  rows: ({ claim }, { key }) => notBuiltRows(key, asList(claim.original_output_invoice).length),
};

/** The invoices that an invoicing request has led to, or takes back. */
export const invoicesRoom: Room = {
  sections: {
    output_invoice: issued,
    blue_invoice: issued,
    red_confirm: issued,
    red_invoice: issued,
    request_invoice: requested,
  },
};
