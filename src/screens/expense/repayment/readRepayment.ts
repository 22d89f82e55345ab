/** The list of open advances: its request, its cards, its totals, and the lines that repay them. */
import type { OpenAdvance } from '@contract/api/documents';
import type { UserInterface } from '@contract/api/profile';
import type { HeaderType } from '@contract/config';
import type { ClaimModification, DocumentMisc } from '@contract/engine';
import { formatFiscalDate } from '@/common/dates';
import { UserInterfaceEnum } from '@/common/enums';
import { getNumberFormat, joinTexts, withLabel } from '@/common/format';
import { groupBy } from '@/common/lists';
import { subtractMoney, sumMoney } from '@/common/money';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';
import type { ScreenParams } from '@/services/navigation';
import type { StoredDocument } from '@/store';

export type RepaymentParams = ScreenParams<'RepaymentPicker'>;

/**
 * An advance with a missing or empty currency counts as CNY. The card and the totals both read the
 * currency through here, so they cannot disagree about it.
 */
const currencyOf = (advance: OpenAdvance) => advance.line_receipt_currency || 'CNY';

/**
 * An explicit RepaymentType outranks the claim: with 'claim' the answer is false even for a claim
 * of type 'claim_supplier'. Only without one does internal_type decide, and a document that has no
 * claim then answers false.
 */
export function isSupplierRepayment({ RepaymentType }: RepaymentParams, { claim }: StoredDocument): boolean {
  return RepaymentType ? RepaymentType === 'supplier' : Boolean(claim?.internal_type?.includes('supplier'));
}

/** Whose advances the claim can repay. */
export function readScope(params: RepaymentParams, document: StoredDocument, type: HeaderType | undefined) {
  const { HeaderTypeId: current_header_type_id, suppliers = [] } = params;
  // With no suppliers at hand the supplier key is left out altogether; it is not sent as an empty
  // list.
  if (!isSupplierRepayment(params, document) || suppliers.length === 0) return { current_header_type_id };
  const { ledger = [] } = document.config?.['_DE:supplier_advance_search_scope'] ?? {};
  // Both conditions must hold: the header type goes by ledger, and the document's config names at
  // least one. Otherwise the spread below adds nothing and the suppliers alone narrow the list.
  const goesByLedger = type?.advance_dimension_config === 'lease_contract_ledger_line' && ledger.length > 0;
  return { current_header_type_id, current_supplier_id: suppliers, ...(goesByLedger && { ledger }) };
}

/**
 * Without a stored preference the request gets no order_by key at all. A stored value other than
 * 'asc' sorts by due date descending.
 */
export function readOrder(preferences: UserInterface) {
  const order = preferences[UserInterfaceEnum.ClaimRepaymentSortBy];
  return order ? { order_by: [{ due_date: order === 'asc' ? 'asc' : 'desc' }] } : {};
}

/**
 * The columns are built at each call, so their translated names are not fixed at the moment the
 * module loads.
 */
export function filterSourceColumns(): FilterColumn[] {
  const columns: FilterColumn[] = [
    { code: 'document_num', name: t('claim.DocumentNum'), type: 'text', condition_type: 'like' },
    {
      code: 'header_type_id',
      name: t('Filter.DocumentType'),
      type: 'header_type',
      condition_type: 'in',
      list: [],
      hash: {},
    },
    { code: 'due_date', name: t('claim.DueDate'), type: 'date', condition_type: 'scope' },
  ];
  return columns.map((column) => ({ ...column, enabled_flag: 'Y' }));
}

/**
 * What is still to be repaid. A missing return_amount takes nothing off: 0.1 stays 0.1, while 0.1
 * less 0.05 leaves 0.05.
 */
const openAmountOf = (advance: OpenAdvance) => subtractMoney(advance.line_receipt_amount, advance.return_amount);

/**
 * The prominent amount is what is still open, with the currency in its prefix; the amount first
 * advanced goes into the description, next to the due date if there is one. The header type may be
 * undefined, and the title is then a general word.
 */
export function readCard(advance: OpenAdvance, type: HeaderType | undefined): ClaimHeaderContainerProps {
  const { document_num, line_receipt_amount = 0, due_date } = advance;
  const facts = [
    withLabel(t('claim.AdvancedAmount'), getNumberFormat(line_receipt_amount)),
    Boolean(due_date) && withLabel(t('claim.DueDate'), formatFiscalDate(due_date)),
  ];
  return {
    title: type?.type || t('claim.Type'),
    iconUrl: type?.attachment_url,
    iconColorTheme: { tintColor: type?.tint_color, backgroundColor: type?.background_color },
    documentNum: document_num,
    formulaDescription: {
      description: joinTexts(facts, '\n'),
      amountObj: {
        value: getNumberFormat(openAmountOf(advance)),
        amountPrefix: `${t('claim.ToReturnAmount')} (${currencyOf(advance)})`,
      },
    },
  };
}

/** What was advanced and what is left to offset, each by currency. */
export function readTotals(advances: readonly OpenAdvance[]): string[] {
  // Amounts in different currencies are not added together: each currency forms a group with its
  // own sum. Both texts below walk the same groups, so they name the currencies in the same order.
  const groups = [...groupBy(advances, currencyOf)];
  const totals = (amountOf: (advance: OpenAdvance) => unknown) =>
    groups.map(([currency, alike]) => `${currency} ${getNumberFormat(sumMoney(alike.map(amountOf)))}`).join('; ');
  return [
    withLabel(
      t('claim.AdvancedAmount'),
      totals((advance) => advance.line_receipt_amount),
    ),
    withLabel(t('claim.ToReturnAmount'), totals(openAmountOf)),
  ];
}

/** One new line for each advance; none when the claim has no line type to repay with. */
export function readRepaymentEdits(advances: readonly OpenAdvance[], misc: DocumentMisc = {}): ClaimModification[] {
  const types = misc.validAdvanceType ?? [];
  // importRepayments takes the empty list as a sign that there is nothing to import, shows its
  // message and leaves the claim alone.
  if (types.length === 0) return [];
  return advances.flatMap(({ line_type_id, header_id, line_id, header_type_id = 0 }) => {
    // If the hash knows no internal type for this header type, kind is undefined and the last edit
    // is left out, so no empty value gets written.
    const kind = misc.returningData?.returningAssign?.hash?.[header_type_id]?.trv_internal_type;
    // The order counts: the __NEXT__ path adds the line, and the __LAST__ paths after it then mean
    // that line. Were the type_id edit moved down, the links would land on the line before it.
    return [
      { path: 'claim_line/__NEXT__/type_id', value: types.find((id) => id === line_type_id) ?? types[0] },
      { path: 'claim_line/__LAST__/link_header_id', value: header_id },
      { path: 'claim_line/__LAST__/link_line_id', value: line_id },
      ...(kind ? [{ path: 'claim_line/__LAST__/link_header_internal_type', value: kind }] : []),
    ];
  });
}
