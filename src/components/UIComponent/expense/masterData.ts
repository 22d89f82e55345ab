import type { Maybe } from '@contract/base';
import type { DisplayTexts } from '@contract/columns';
import type { AccumulationType, LineType, PayMethod } from '@contract/config';
import type { ExpenseRecord, ExpenseSource, ReceiptTypeConfig } from '@contract/expense';
import { sameId } from '@/common/json';
import type { ByInvoiceType } from './receiptTypes';

/** The company's configuration that cards are built from. Screens get it from `useCardMasterData`. */
export interface CardMasterData {
  lineTypes?: Maybe<readonly LineType[]>;
  accumulationTypes?: Maybe<readonly AccumulationType[]>;
  payMethods?: Maybe<readonly PayMethod[]>;
  expenseSources?: Maybe<Readonly<Record<string, ExpenseSource>>>;
  /** As `getFormatReceiptType` merges them. */
  receiptTypes?: Maybe<ByInvoiceType<ReceiptTypeConfig>>;
  displayInfo: DisplayTexts;
}

export function findLineType({ lineTypes }: CardMasterData, typeId: unknown): LineType | undefined {
  return lineTypes?.find((type) => sameId(type.type_id, typeId));
}

/** The entries of an expense's source and of its receipt type. */
export function findExpenseOrigin(master: CardMasterData, expense: Maybe<ExpenseRecord>) {
  return {
    source: master.expenseSources?.[expense?.source ?? ''],
    receiptType: master.receiptTypes?.[expense?.invoice_type ?? ''],
  };
}
