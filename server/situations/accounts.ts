/*
 * Defines situations that differ from the standard company in settings alone: each `arrange`
 * changes switches or columns and creates no documents. The switches are text flags, with 'Y' for
 * on, and `user` names the person whose view shows the effect.
 */
import { column, hidden } from '../company/columns';
import type { Situations } from './situation';

export const accountSituations: Situations = {
  lockedAccounts: {
    description: 'People can see their bank accounts, with fewer columns, and not change them',
    user: 'alice',
    arrange({ settings }) {
      settings.companyInterface['disable_user_account_edit'] = 'Y';
      // This assignment replaces the whole list of columns, so the visible BIC column has to be
      // pushed after it.
      settings.accountColumns = ['bank_card_photo', 'bank_swift_id'].map((name) => column(name, 'text', name, hidden));
      settings.accountColumns.push(column('bank_code', 'text', 'BIC'));
    },
  },
  strictDelegations: {
    description: 'Only approvals can be delegated: for whole days, with an end and named document types',
    user: 'bob',
    arrange({ settings }) {
      Object.assign(settings.companyInterface, {
        disable_document_agent: 'Y',
        disable_audit_agent: 'Y',
        delegate_time_use_date: 'Y',
        delegate_time_end_required: 'Y',
        approve_agent_document_type_required: 'Y',
      });
    },
  },
  delegatesDoNotBook: {
    description: 'Alice can act for David, and then book no travel',
    user: 'alice',
    arrange({ settings }) {
      settings.companyInterface['disable_agent_document_booking'] = 'Y';
    },
  },
};
