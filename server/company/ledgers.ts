/** The company's two ledgers, and their columns. */
import type { LedgerConfig, LedgerLevel } from '@contract/api/ledgers';
import type { ColumnDefinition } from '@contract/columns';
import type { Say } from '../language';
import { bilingual } from '../language';
import { column } from './columns';
import { TYPE } from './documentTypes';
import { LEDGER_TYPE } from './ledgerTypes';

/**
 * Ids of the two ledgers configured here. `organisation.ts` has a constant of the same name for
 * something else, the ledger with id 401 that its branches carry.
 */
export const LEDGER = { payment: 61, lease: 62 } as const;

export const ledgerConfigs = bilingual((say): LedgerConfig[] => {
  // Shared by both ledgers, so contracts and leases are changed with the same document type. The
  // literal needs `as const` because nothing gives this object a type, and a plain string would
  // not fit `LedgerConfig`.
  const changeable = {
    enabled_ledger_change: 'Y' as const,
    change_ledger_document_types: [LEDGER_TYPE.contractChange],
  };
  // The payment ledger names a single type in `ledger_document_type`, while the lease ledger lists
  // two in `create_ledger_header_types`, one for offices and one for vehicles. Each names its own
  // type of payment document.
  return [
    {
      id: LEDGER.payment,
      ledger_type: 'payment',
      ledger_title: say('Contract Ledger', '合同台账'),
      enabled_flag: 'Y',
      ledger_setup: {
        ...changeable,
        ledger_document_type: TYPE.contract,
        update_paid_amount_document_type: [TYPE.contractPayment],
        standard_share_flag: 'Y',
        link_ledger_name: say('Contract Instalment', '合同付款计划'),
        create_btn_name: say('New Contract', '新建合同'),
        update_paid_amount_btn_name: say('Pay', '付款'),
        change_btn_name: say('Change', '变更'),
      },
    },
    {
      id: LEDGER.lease,
      ledger_type: 'lease_contract',
      ledger_title: say('Lease Ledger', '租赁台账'),
      enabled_flag: 'Y',
      ledger_setup: {
        ...changeable,
        create_ledger_header_types: [LEDGER_TYPE.officeLease, LEDGER_TYPE.vehicleLease],
        update_paid_amount_document_type: [LEDGER_TYPE.leasePayment],
      },
    },
  ];
});

/**
 * Gives the columns for one level of a ledger in the language of `say`: a few that identify the
 * entry, followed by the amounts and the status, which both levels share.
 */
export function ledgerColumns(say: Say, level: LedgerLevel): ColumnDefinition[] {
  const condition = { enabled_condition_flag: 'Y' } as const;
  // Extends `condition`, so a column with `onLines` carries all three flags, whereas the subject
  // gets just the one for showing on lines.
  const onLines = { ...condition, condition_on_line_flag: 'Y', show_on_line_flag: 'Y' } as const;
  const standing = [
    column('pay_amount', 'amount', say('Amount', '应付金额')),
    column('paid_amount', 'amount', say('Paid', '已付金额')),
    column('pending_amount', 'amount', say('Being Paid', '付款中金额')),
    column('remaining_amount', 'amount', say('Left to Pay', '剩余应付'), condition),
    column('status', 'standard_ledger_book_status', say('Status', '状态')),
  ];
  // Whatever is not `'line'` gets the header columns, so a further level would be treated as a
  // header until it has a branch here.
  const columns =
    level === 'line'
      ? [column('comments', 'text', say('Instalment', '款项说明'), condition), ...standing]
      : [
          column('number', 'text', say('Ledger Number', '台账编号'), onLines),
          column('description', 'text', say('Subject', '事由'), { show_on_line_flag: 'Y' }),
          column('header_type_id', 'header_type', say('Document Type', '单据类型')),
          column('supplier_id', 'supplier', say('Supplier', '供应商'), onLines),
          column('creation_date', 'date', say('Signed On', '签订日期'), condition),
          ...standing,
        ];
  // Numbers follow the position in the list, starting at 1: the status is number 6 on lines and
  // number 10 on headers. Inserting a column renumbers those behind it.
  return columns.map((known, index) => ({ ...known, sequence_num: index + 1 }));
}
