import { LegendList, type LegendListProps, type LegendListRef } from '@legendapp/list/react-native';
import type { ReactElement, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { showFailureOf } from '@/services/failures';
import type { PagedRows } from '@/services/lists/usePagedList';
import { hairline, ink, space, surface, Text } from './foundation';
import { Failed, LoadingRow, RetryButton } from './Loaded';

type ListProps<Item> = Omit<LegendListProps<Item>, 'data' | 'children'>;

export interface PagedListProps<Item> extends ListProps<Item> {
  list: Omit<PagedRows<unknown>, 'update' | 'takeWhole'>;
  /** What is drawn: `list.rows`, or the items worked out from them. */
  data: readonly Item[];
  /** Shown once it is known that there is nothing. */
  empty: ReactElement;
  /** Closes a list that has no more pages. */
  endText?: string;
  ref?: Ref<LegendListRef>;
}

/** A windowed list over `usePagedList`: pull to refresh, next page at the end, and the loading, failed and empty states. */
export function PagedList<Item>({ list, data, empty, endText, style, ...rest }: PagedListProps<Item>) {
  const { loading, loaded, failed, hasMore } = list;

  function placeholder() {
    if (failed && !loading) return <Failed onRetry={list.reload} />;
    return loaded ? empty : <LoadingRow />;
  }

  function footer() {
    if (data.length === 0) return null;
    if (loading === 'more') return <LoadingRow />;
    if (failed && hasMore) return <RetryButton onPress={list.loadMore} />;
    return loaded && !hasMore && endText ? <EndRow text={endText} /> : null;
  }

  return (
    <LegendList
      keyboardShouldPersistTaps="handled"
      recycleItems={false}
      onEndReachedThreshold={0.5}
      {...rest}
      data={data}
      style={[styles.list, style]}
      refreshing={loading === 'pull'}
      onRefresh={() => showFailureOf(list.pull())}
      onEndReached={failed ? undefined : () => showFailureOf(list.loadMore())}
      ListEmptyComponent={placeholder()}
      ListFooterComponent={footer()}
    />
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
  row: { height: 42, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.sm },
  rule: { width: 48, height: hairline, backgroundColor: surface.border },
});
