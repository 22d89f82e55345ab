/*
 * Joins the five slices into the one Redux store and gives components typed hooks to read it. An
 * action passes through the wrapping reducer to each slice, and a slice that has no effect for its
 * type returns its state unchanged. When the host opens the client, a special action makes the
 * slices start over from their initial values.
 */
import { combineReducers, configureStore, Tuple } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { onOpening } from '@/common/opening';
import type { MergedTheme } from '@/common/theme';
import { baseDataReducer } from './slices/baseData';
import { claimHeaderReducer } from './slices/claimHeader';
import { claimHeaderCacheReducer } from './slices/claimHeaderCache';
import { expenseReceiptConfigReducer } from './slices/expenseReceiptConfig';
import { globalConfigReducer } from './slices/globalConfig';

export type { StoreAction } from './defineSlice';
export type { StoredDocument, StoredHandle, StoredLine, StoredReceipts } from './documentSlots';

const slices = combineReducers({
  claimHeaderReducer,
  claimHeaderCacheReducer,
  expenseReceiptConfigReducer,
  baseDataReducer,
  globalConfigReducer,
});

const START_EMPTY = 'START_EMPTY';
/**
 * A slice given `undefined` falls back to its initial state, so no slice needs an effect of its
 * own for the reset.
 */
const reducer: typeof slices = (state, action) => slices(action.type === START_EMPTY ? undefined : state, action);

export function createAppStore() {
  return configureStore({
    reducer,
    // The default checks walk the whole state at every action, and developer tools would show the token.
    middleware: () => new Tuple(),
    devTools: false,
  });
}

/** The one store. It starts empty whenever the host opens the client. */
export const store = createAppStore();
// Emptying keeps the same store object, so imports and subscriptions made earlier stay valid.
onOpening(() => store.dispatch({ type: START_EMPTY }));

export type AppStore = typeof store;
export type AppState = ReturnType<AppStore['getState']>;

export const useAppSelector = useSelector.withTypes<AppState>();

export function useTheme(): MergedTheme {
  return useAppSelector((state) => state.baseDataReducer.theme);
}

export function useUserId(): number | undefined {
  return useAppSelector((state) => state.baseDataReducer.user_data.user_id);
}
