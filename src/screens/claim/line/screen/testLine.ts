/** For tests: a line to ask facts about, and a real screen object over the real store. */
import { onTestFinished, vi } from 'vitest';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ConfiguredBlock } from '@contract/engine';
import { column, columnHash } from '@/common/testSupport';
import { testNavigator } from '@/services/navigation/testNavigator';
import { createAppStore, type AppState } from '@/store';
import { OpenLine } from './OpenLine';
import { readLineSource } from './source';
import type { LineRouteParams, LineView } from './types';

/**
 * The user whom `testView` signs in. Compare ids in test documents with it to make them the user's
 * own or somebody else's.
 */
export const ME = 7;

export interface TestLine {
  params?: LineRouteParams;
  claim?: ClaimHeader;
  line?: ClaimLine;
  columns?: ColumnDefinition[];
  blocks?: ConfiguredBlock[];
  /**
   * Each slice is merged one level deep: a given `currentClaimLineIndexData` replaces the whole
   * default line and is not merged with it.
   */
  store?: { [Slice in keyof AppState]?: Partial<AppState[Slice]> };
}

function closedLine(params: LineRouteParams): OpenLine {
  return new OpenLine({
    name: 'LineDetail',
    params,
    navigator: testNavigator(),
    calendar: { showCalendarWithOptions: vi.fn() },
    modal: { openModal: vi.fn(), showActionSheet: vi.fn(), closeModal: vi.fn() },
  });
}

/** The editor on whatever is the working line now. Its ways out are recorded. */
export function testEditor(params: LineRouteParams = {}): OpenLine {
  const screen = closedLine(params);
  // `open()` returns its own cleanup, which is registered for the end of the test. Vitest accepts
  // that only while a test is running.
  onTestFinished(screen.open());
  return screen;
}

/** Unless told otherwise: a draft's line of the enabled type 1, with one editable column. */
export function testView({
  params = {},
  columns = [column('comments')],
  store: given,
  ...document
}: TestLine = {}): LineView {
  const path = params.LinePath ?? 'claim_line';
  // The given line is spread last, so its `type_id` wins over 1.
  const data = { type_id: 1, ...document.line };
  const set = { list: columns.map((each) => each.application_column_name), hash: columnHash(...columns) };
  // The same `data` object is both the working line and the sole entry of its list in the claim,
  // so the two agree. A list given in `claim` under that path is overwritten.
  const currentClaimLineIndexData = {
    index: 0,
    data,
    claim: { header_type_id: 1, ...document.claim, [path]: [data] },
    config: { blocks: document.blocks, [path]: [{ columns: set }] },
  };
  const blank = createAppStore().getState();
  const store: AppState = {
    claimHeaderReducer: {
      ...blank.claimHeaderReducer,
      claim_header_line_types: [{ type_id: 1, enabled: 'Y' }],
      currentClaimLineIndexData,
      ...given?.claimHeaderReducer,
    },
    baseDataReducer: { ...blank.baseDataReducer, user_data: { user_id: ME }, ...given?.baseDataReducer },
    claimHeaderCacheReducer: { ...blank.claimHeaderCacheReducer, ...given?.claimHeaderCacheReducer },
    globalConfigReducer: { ...blank.globalConfigReducer, ...given?.globalConfigReducer },
    expenseReceiptConfigReducer: { ...blank.expenseReceiptConfigReducer, ...given?.expenseReceiptConfigReducer },
  };
  // The line passes through the real `readLineSource`, so `params` pick the source as they do in
  // the app: with `CacheDataFlag` the line built above is not the one returned. `state` comes from
  // a screen that was never opened.
  return { ...readLineSource(store, params), params, store, state: closedLine(params).state };
}
