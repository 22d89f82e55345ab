import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import type { Load } from '@/services/loading/useLoad';
import { Button, hairline, Icon, ink, space, Spinner, surface, Text } from './foundation';

interface LoadedProps<Data> {
  load: Load<Data>;
  /** In place of the spinner: null where the host's busy display shows the wait. */
  placeholder?: ReactNode;
  /** For a part of a page: a failure takes one row. */
  inline?: boolean;
  children?: ReactNode | ((data: Data) => ReactNode);
}

/** Draws a `useLoad`: a spinner, the failure with a way to try again, or its children. */
export function Loaded<Data>({ load, placeholder = <LoadingRow />, inline, children }: LoadedProps<Data>) {
  if (load.status === 'ready') return typeof children === 'function' ? children(load.data) : children;
  if (load.status === 'loading') return placeholder;
  return inline ? <FailedRow onRetry={load.reload} /> : <Failed onRetry={load.reload} />;
}

export function LoadingRow() {
  return (
    <View style={styles.row}>
      <Spinner size="small" color={ink.faint} />
      <Text size="caption" color={ink.soft}>
        {t('HUD.Loading')}
      </Text>
    </View>
  );
}

export function RetryButton({ onPress, compact }: { onPress: () => unknown; compact?: boolean }) {
  const style = !compact && styles.retry;
  return <Button {...{ onPress, compact, style }} title={t('List.retry')} look="card" testID="LIST_retry" />;
}

/** What stands in place of a list or a page that could not be loaded. */
export function Failed({ text = t('List.failed'), onRetry }: { text?: string; onRetry?: () => unknown }) {
  return (
    <View style={styles.failed}>
      <Icon name="AttachmentFailedDownload" size={56} />
      <Text color={ink.soft} align="center">
        {text}
      </Text>
      {onRetry && <RetryButton onPress={onRetry} />}
    </View>
  );
}

/** What stands in place of a part of a page that could not be loaded. */
export function FailedRow({ text = t('List.failed'), onRetry }: { text?: string; onRetry: () => unknown }) {
  return (
    <View style={styles.failedRow}>
      <Text color={ink.soft} style={styles.shrinks}>
        {text}
      </Text>
      <RetryButton onPress={onRetry} />
    </View>
  );
}

/** Stands beside what could not be read again after a change. `bottom` is the inset, where it ends the screen. */
export function Outdated({ onRetry, bottom = 0 }: { onRetry: () => unknown; bottom?: number }) {
  return (
    <View style={[styles.row, styles.outdated, { paddingBottom: Math.max(bottom, space.xs) }]}>
      <Text color={ink.soft} style={styles.shrinks}>
        {t('List.outdated')}
      </Text>
      <RetryButton onPress={onRetry} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 42, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.sm },
  outdated: {
    paddingTop: space.xs,
    paddingHorizontal: space.lg,
    borderColor: surface.line,
    borderTopWidth: hairline,
    borderBottomWidth: hairline,
    backgroundColor: surface.card,
  },
  shrinks: { flexShrink: 1 },
  failed: { alignItems: 'center', gap: space.md, paddingTop: 140, paddingHorizontal: space.xl },
  failedRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: space.sm,
  },
  retry: { alignSelf: 'center', minWidth: 120 },
});
