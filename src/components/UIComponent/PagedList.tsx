import { LegendList, type LegendListProps, type LegendListRef } from '@legendapp/list/react-native';
import { useEffect, useRef, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { showFailureOf } from '@/services/failures';
import type { PagedRows } from '@/services/lists/usePagedList';
import { useIsFelt } from '@/services/loading/useIsFelt';
import { hairline, ink, space, Spinner, surface, Text } from './foundation';
import { Failed, LoadingRow, Outdated, RetryButton } from './Loaded';

/** In screens. */
const NEAR_END = 0.5;

type ListProps<Item> = Omit<LegendListProps<Item>, 'data' | 'children'>;

export interface PagedListProps<Item> extends ListProps<Item> {
  list: Omit<PagedRows<unknown>, 'update' | 'takeWhole'>;
  /** What is drawn: `list.rows`, or the items worked out from them. */
  data: readonly Item[];
  /** Shown once it is known that there is nothing. */
  empty: ReactElement;
  /** Closes a list that has no more pages. */
  endText?: string;
}

/** A windowed list over `usePagedList`: pull to refresh, next page at the end, and the loading, failed and empty states. */
export function PagedList<Item>({ list, data, empty, endText, style, ...rest }: PagedListProps<Item>) {
  const { loading, loaded, failed, hasMore, question, isBusy } = list;
  // Long after the alert is closed, old rows must not pass for the present ones.
  const isOutdated = failed && failed !== 'more' && loaded && data.length > 0 && loading !== 'reload';
  // Nor may those of the last search, on a slow line, for the answer to this one.
  const isStale = useIsFelt(!loaded && loading !== undefined && !isBusy && list.rows.length > 0);

  const { bottom } = useSafeAreaInsets();
  const view = useRef<LegendListRef>(null);
  useEffect(() => showFailureOf(view.current?.scrollToOffset({ offset: 0, animated: false })), [question]);

  // The library reports the end once, also while that is of no use, and not again for as many other rows.
  const onScroll: ListProps<Item>['onScroll'] = (event) => {
    rest.onScroll?.(event);
    const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
    const left = contentSize.height - contentOffset.y - layoutMeasurement.height;
    if (!failed && contentOffset.y > 0 && left < NEAR_END * layoutMeasurement.height) showFailureOf(list.loadMore());
  };

  const waiting = isBusy ? null : <LoadingRow />;

  function placeholder() {
    if (failed && !loading) return <Failed onRetry={list.reload} />;
    // Rows that were taken out may leave none of the pages that are loaded, while others follow.
    return loaded && !(loading && hasMore) ? empty : waiting;
  }

  function footer() {
    if (data.length === 0) return null;
    if (loading === 'more') return waiting;
    // Without an answer, the rows in sight are the screen's own, such as recent choices.
    if (failed === 'more' || (failed && !loaded)) {
      return (
        <View style={styles.row}>
          <RetryButton onPress={hasMore ? list.loadMore : list.reload} />
        </View>
      );
    }
    return loaded && !hasMore && endText ? <EndRow text={endText} /> : null;
  }

  return (
    <>
      <LegendList
        keyboardShouldPersistTaps="handled"
        recycleItems={false}
        onEndReachedThreshold={NEAR_END}
        {...rest}
        ref={view}
        onScroll={onScroll}
        data={data}
        style={[styles.list, style, isStale && styles.stale]}
        refreshing={loading === 'pull'}
        onRefresh={() => showFailureOf(list.pull())}
        onEndReached={failed ? undefined : () => showFailureOf(list.loadMore())}
        ListEmptyComponent={placeholder()}
        ListFooterComponent={footer()}
      />
      {isStale && <Spinner size="large" color={ink.soft} style={styles.overStale} />}
      {isOutdated && <Outdated onRetry={list.reload} bottom={bottom} />}
    </>
  );
}

function EndRow({ text }: { text: string }) {
  return (
    <View style={styles.row}>
      <View style={styles.rule} />
      <Text size="caption" color={ink.soft}>
        {text}
      </Text>
      <View style={styles.rule} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  stale: { opacity: 0.4 },
  overStale: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  row: { minHeight: 42, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.sm },
  rule: { width: 48, height: hairline, backgroundColor: surface.border },
});
