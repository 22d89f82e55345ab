/*
 * Gathers the document screens into one table keyed by screen name.
 */
import type { Screens } from '@/services/navigation';
import { LedgerUpdateHistory } from './ledgers/history/LedgerUpdateHistory';
import { LedgerUpdateHistoryDetail } from './ledgers/history/LedgerUpdateHistoryDetail';
import { LedgerDetail } from './ledgers/LedgerDetail';
import { LedgerList } from './ledgers/list/LedgerList';
import { LinkDocumentBookPicker } from './links/LinkDocumentBookPicker';
import { LinkDocumentPicker } from './links/LinkDocumentPicker';
import { LinkLinePicker } from './links/LinkLinePicker';
import { MyDocuments } from './mine/MyDocuments';
import { ClaimList } from './ofType/ClaimList';

/**
 * The shorthand keys double as route names, so renaming a component here renames its route.
 * `satisfies` checks the table against `Screens` but keeps the exact type of each entry.
 */
export const documentScreens = {
  LedgerList,
  LedgerDetail,
  LedgerUpdateHistory,
  LedgerUpdateHistoryDetail,
  MyDocuments,
  ClaimList,
  LinkDocumentPicker,
  LinkDocumentBookPicker,
  LinkLinePicker,
} satisfies Partial<Screens>;
