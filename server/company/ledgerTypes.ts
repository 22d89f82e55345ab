/** The document types around ledgers and budgets. */
import type { DocumentColumn, DocumentTypeDefinition } from '@contract/documentTypes';
import type { Say } from '../language';
import { budgetBlocks } from './budgetBlocks';

/**
 * `ledgers.ts` uses these numbers to tie each ledger to the documents that create, change or pay
 * its entries.
 */
export const LEDGER_TYPE = {
  contractChange: 40,
  officeLease: 41,
  vehicleLease: 42,
  leasePayment: 43,
  budgetChange: 44,
  budgetClosing: 45,
} as const;

/**
 * Pieces that the caller builds and passes in, so that these types share them with its own.
 */
interface Parts {
  /** What all of them have in common. */
  request: Omit<DocumentTypeDefinition, 'type_id'>;
  /**
   * Returns the common header columns together with those passed in; called without arguments it
   * gives the common ones alone.
   */
  header: (...own: DocumentColumn[]) => DocumentColumn[];
  payee: DocumentColumn[];
  instalments: DocumentTypeDefinition['exp_type_assign'];
}

/**
 * Derives two bases from `request`, one for contracts and leases and one for budgets. Each entry
 * spreads its base first and then sets its own keys, so the later keys win.
 */
export function ledgerTypes(say: Say, { request, header, payee, instalments }: Parts) {
  const blocks = budgetBlocks(say);
  const contract = { ...request, attachment_url: 'ico_book', columns: header(...payee), exp_type_assign: instalments };
  // Budget documents carry no total of their own: the reference to it is null and the
  // `total_amount` column is filtered out of the common header.
  const budget = {
    ...request,
    attachment_url: 'ico_advance',
    crd_amount: null,
    columns: header().filter(({ application_column_name }) => application_column_name !== 'total_amount'),
  };
  // The order inside the entries matters where they override the base: a contract change replaces
  // `columns` with a header without the payee but keeps the instalments, and a lease payment
  // replaces the icon.
  return [
    {
      ...contract,
      type_id: LEDGER_TYPE.contractChange,
      type_code: 'CCH',
      type: say('Contract Change', '合同变更单'),
      columns: header(),
    },
    { ...contract, type_id: LEDGER_TYPE.officeLease, type_code: 'LSO', type: say('Office Lease', '房屋租赁合同') },
    {
      ...contract,
      type_id: LEDGER_TYPE.vehicleLease,
      type_code: 'LSV',
      type: say('Vehicle Lease', '车辆租赁合同'),
      submit_approver_flag: 'Y' as const,
    },
    {
      ...contract,
      type_id: LEDGER_TYPE.leasePayment,
      type_code: 'LPY',
      type: say('Lease Payment', '租金付款单'),
      internal_type: 'claim',
      attachment_url: 'ico_invoice',
    },
    {
      ...budget,
      type_id: LEDGER_TYPE.budgetChange,
      type_code: 'BUD',
      type: say('Budget Change', '预算变更单'),
      blocks: [blocks.adjustment, blocks.transfer, blocks.breakdown],
    },
    {
      ...budget,
      type_id: LEDGER_TYPE.budgetClosing,
      type_code: 'BCL',
      type: say('Budget Return', '预算退回单'),
      blocks: [blocks.closing],
    },
  ];
}
