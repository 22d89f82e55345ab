/** The registers through which documents, or their lines, are linked. */
import type { DocumentBook } from '@contract/api/ledgers';
import { bilingual } from '../language';
import { BOOK, TYPE } from './documentTypes';

/**
 * The settlement's preceding_types name these registers by book_id in link_source. The type given
 * there must agree with header_type_id here: purchase requests for orderLines, contracts for
 * contracts.
 */
export const books = bilingual<DocumentBook[]>((say) => [
  {
    book_id: BOOK.orderLines,
    book_name: say('Ordered Goods', '采购明细台账'),
    book_type: 'line',
    header_type_id: TYPE.purchaseRequest,
    create_next_link_status: ['pending'],
  },
  {
    book_id: BOOK.contracts,
    book_name: say('Contract Register', '合同登记簿'),
    book_type: 'header',
    header_type_id: TYPE.contract,
    create_next_link_status: ['pending'],
  },
]);
