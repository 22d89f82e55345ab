import { configureStore, Tuple } from '@reduxjs/toolkit';
import { useDispatch, useSelector } from 'react-redux';
import type { MergedTheme } from '@/common/theme';
import { baseDataReducer } from './slices/baseData';
import { claimHeaderReducer } from './slices/claimHeader';
import { claimHeaderCacheReducer } from './slices/claimHeaderCache';
import { expenseReceiptConfigReducer } from './slices/expenseReceiptConfig';
import { globalConfigReducer } from './slices/globalConfig';

export type { StoreAction } from './defineSlice';
export type { StoredDocument, StoredHandle, StoredLine, StoredReceipts } from './documentSlots';

export function createAppStore() {
  return configureStore({
    reducer: {
      claimHeaderReducer,
      claimHeaderCacheReducer,
      expenseReceiptConfigReducer,
      baseDataReducer,
      globalConfigReducer,
    },
    // The default checks walk the whole state at every action, and developer tools would show the token.
    middleware: () => new Tuple(),
    devTools: false,
  });
}

/** The one store. It outlives the root component when the host opens that again. */
export const store = createAppStore();

export type AppStore = typeof store;
export type AppState = ReturnType<AppStore['getState']>;
export type AppDispatch = AppStore['dispatch'];

export const useAppSelector = useSelector.withTypes<AppState>();
export const useAppDispatch = useDispatch.withTypes<AppDispatch>();

export function useTheme(): MergedTheme {
  return useAppSelector((state) => state.baseDataReducer.theme);
}

export function useUserId(): number | undefined {
  return useAppSelector((state) => state.baseDataReducer.user_data.user_id);
}
