/*
 * Builds the items of the add-expense menu from a list of kinds, keeping their order. Icons come
 * from a fixed table, and texts come from translation keys formed with the kind's code, so a new
 * kind needs a table entry and two texts.
 */
import type { HostPictureName } from '@contract/host';
import { ExpenseImportTypeEnum } from '@/common/enums';
import { fillTemplate, findText } from '@/i18n';

const MANUAL_ICON: HostPictureName = 'inv_manual';

const ICONS = new Map<string, HostPictureName>([
  [ExpenseImportTypeEnum.QRScan, 'inv_scan_mobile'],
  [ExpenseImportTypeEnum.OCR, 'inv_ocr'],
  [ExpenseImportTypeEnum.FileOCR, 'inv_ocr_file'],
  [ExpenseImportTypeEnum.InvCustoms, 'inv_customs'],
  [ExpenseImportTypeEnum.Wechat, 'inv_wechat'],
  [ExpenseImportTypeEnum.Alipay, 'inv_alipay'],
  [ExpenseImportTypeEnum.Didi, 'inv_didi'],
  [ExpenseImportTypeEnum.International, 'inv_international_image'],
  [ExpenseImportTypeEnum.InternationalFile, 'inv_international_file'],
]);

/**
 * Code is generic so that a caller with a narrower set of codes gets that same set back in type.
 */
export interface ExpenseTypeItem<Code extends string = ExpenseImportTypeEnum> {
  type: Code;
  icon: HostPictureName;
  title: string;
  description: string;
}

/** The items of the menu for adding an expense. */
export function getExpenseTypeItems<Code extends string>(
  kinds: readonly { code: Code; title?: string }[],
): ExpenseTypeItem<Code>[] {
  return kinds.map(({ code, title: ownTitle }) => {
    const title = ownTitle ?? findText(`Expense.${code}.title`) ?? '';
    // The title is settled first because the description embeds it: "foreign receipts" gives
    // "Identify foreign receipts for image types".
    const description = fillTemplate(findText(`Expense.${code}.description`) ?? '', { title });
    // Kinds missing from the table show the manual icon.
    return { type: code, icon: ICONS.get(code) ?? MANUAL_ICON, title, description };
  });
}
