import { LegendList, type LegendListProps, type LegendListRef } from '@legendapp/list/react-native';
import type { ReactElement, Ref } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import type { PagedRows } from '@/services/lists/usePagedList';
import { Button, hairline, Icon, ink, space, surface, Text } from './foundation';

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
      onRefresh={list.pull}
      onEndReached={failed ? undefined : list.loadMore}
      ListEmptyComponent={placeholder()}
      ListFooterComponent={footer()}
    />
  );
}

function LoadingRow() {
  return (
    <View style={styles.row}>
      <ActivityIndicator size="small" color={ink.faint} />
      <Text size="caption" color={ink.soft}>
        {t('HUD.Loading')}
      </Text>
    </View>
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

function RetryButton({ onPress }: { onPress: () => unknown }) {
  return <Button title={t('List.retry')} look="card" onPress={onPress} testID="LIST_retry" style={styles.retry} />;
}

/** What stands in place of a list or a page that could not be loaded. */
export function Failed({ text = t('List.failed'), onRetry }: { text?: string; onRetry: () => unknown }) {
  return (
    <View style={styles.failed}>
      <Icon name="AttachmentFailedDownload" size={56} />
      <Text color={ink.soft} align="center">
        {text}
      </Text>
      <RetryButton onPress={onRetry} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  row: { height: 42, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.sm },
  rule: { width: 48, height: hairline, backgroundColor: surface.border },
  failed: { alignItems: 'center', gap: space.md, paddingTop: 140, paddingHorizontal: space.xl },
  retry: { alignSelf: 'center', minWidth: 120 },
});
