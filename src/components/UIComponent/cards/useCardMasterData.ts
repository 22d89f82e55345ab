/*
 * Gathers lookup data from several parts of the store into one object for the cards. Receipt types
 * are derived first, by a selector whose result is an input of the combining one.
 */
import { createSelector } from '@reduxjs/toolkit';
import { useAppSelector, type AppState } from '@/store';
import type { CardMasterData } from '../expense/masterData';
import { getFormatReceiptType } from '../expense/receiptTypes';

/**
 * Memoized by itself because the selector below compares its inputs by reference: a list built
 * anew on each call would make it rebuild its object each time.
 */
const selectReceiptTypes = createSelector(
  [
    (state: AppState) => state.expenseReceiptConfigReducer.receipt_type,
    (state: AppState) => state.expenseReceiptConfigReducer.invoice_type,
  ],
  getFormatReceiptType,
);

/** The same object until one of its members changes, so that it can key a memo. */
export const selectCardMasterData = createSelector(
  [
    (state: AppState) => state.globalConfigReducer.global_line_types,
    (state: AppState) => state.baseDataReducer.accumulation_type,
    (state: AppState) => state.baseDataReducer.pay_method,
    (state: AppState) => state.expenseReceiptConfigReducer.expense_source,
    selectReceiptTypes,
    (state: AppState) => state.claimHeaderReducer.global_display_info,
  ],
  (lineTypes, accumulationTypes, payMethods, expenseSources, receiptTypes, displayInfo): CardMasterData => ({
    lineTypes,
    accumulationTypes,
    payMethods,
    expenseSources,
    receiptTypes,
    displayInfo,
  }),
);

/**
 * A store change that touches none of the selected parts yields the same object and so causes no
 * render here.
 */
export function useCardMasterData(): CardMasterData {
  return useAppSelector(selectCardMasterData);
}
