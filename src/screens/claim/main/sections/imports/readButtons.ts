/** The buttons that bring in lines from elsewhere. */
import type { LedgerConfig } from '@contract/api/ledgers';
import { joinWords } from '@/common/format';
import { getPayingTypeIds, ledgersGranting } from '@/common/ledgers';
import type { ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { t } from '@/i18n';
import { settleForChild } from '@/services/document/editing';
import { getHeaderTypeId } from '../../facts/document';
import {
  getAvailableRepaymentTypes,
  isPurchaseImportAvailable,
  isReceiptImportAvailable,
  isTransSerialImportAvailable,
} from '../../facts/imports';
import { isClaimChangable } from '../../facts/rights';
import { sectionButton } from '../../list/sectionButton';
import type { ClaimScreen, ClaimView } from '../../screen/types';
import { addRepayment, importExpenseRecords, importLedgers, importTransSerials } from './actSources';

interface ImportSource {
  /** In the sheet that lists several sources. */
  name: string;
  /** On the button, when this is the only source. */
  title: string;
  open(screen: ClaimScreen): void;
}

/** The ledgers whose paid amount a document of this type updates. */
function getImportableLedgers(view: ClaimView): LedgerConfig[] {
  return ledgersGranting(view.store.baseDataReducer.ledger_config, getPayingTypeIds, getHeaderTypeId(view));
}

/**
 * The order of the pushes is the order in the sheet: expense records, then transaction serials,
 * then one entry for each ledger. A source that isn't available is left out, so the result may be
 * empty.
 */
function getImportSources(view: ClaimView): ImportSource[] {
  const sources: ImportSource[] = [];
  const isPurchase = isPurchaseImportAvailable(view);
  // Purchase and receipt import share one entry because both open importExpenseRecords. When both
  // are available the purchase title wins, and the sheet still shows a single name for them.
  if (isPurchase || isReceiptImportAvailable(view)) {
    const title = t(isPurchase ? 'claim.ImportPurchaseInvoice' : 'claim.ImportExpenseRecord');
    sources.push({ name: t('claim.ExpenseRecord'), title, open: importExpenseRecords });
  }
  if (isTransSerialImportAvailable(view)) {
    sources.push({ name: t('claim.TransSerial'), title: t('claim.ImportTransSerial'), open: importTransSerials });
  }
  for (const ledger of getImportableLedgers(view)) {
    const name = ledger.ledger_title ?? '';
    sources.push({ name, title: joinWords(t('claim.Import'), name), open: (screen) => importLedgers(screen, ledger) });
  }
  return sources;
}

export function readImportButtons(screen: ClaimScreen): ActionButtonItem[] {
  const sources = getImportSources(screen);
  // Only the first two are taken out: no first means no button at all, and a second means that the
  // user has to choose. With one ledger and nothing else, the button bears that ledger's title and
  // opens it directly.
  const [first, second] = sources;
  if (!first) return [];
  const choose = async () => {
    // Nothing opens unless settleForChild answers true. The sources were read when the button was
    // built, so the press offers those and doesn't work them out again.
    if (!(await settleForChild(screen))) return;
    if (!second) return first.open(screen);
    screen.modal.showActionSheet({ options: sources.map(({ name, open }) => ({ name, onPress: () => open(screen) })) });
  };
  const title = second ? t('claim.Import') : first.title;
  return [sectionButton(title, 'SectionActionImport', 'CLAIM_ACTION_import_expense', choose)];
}

/**
 * The keys must cover what getAvailableRepaymentTypes returns, since each type is looked up here
 * without a fallback.
 */
const REPAYMENT_BUTTONS = {
  claim: { text: 'claim.AddRepayment', testID: 'CLAIM_ACTION_add_advance' },
  supplier: { text: 'claim.AddSupplierAdvance', testID: 'CLAIM_ACTION_add_supplier_advance' },
} as const;

export function readRepaymentButtons(screen: ClaimScreen): ActionButtonItem[] {
  if (!isClaimChangable(screen)) return [];
  return getAvailableRepaymentTypes(screen).map((type) => {
    const { text, testID } = REPAYMENT_BUTTONS[type];
    return sectionButton(t(text), 'SectionActionAdd', testID, async () => {
      // The check runs at the press, so the repayment is added only after settleForChild has
      // agreed.
      if (await settleForChild(screen)) addRepayment(screen, type);
    });
  });
}
