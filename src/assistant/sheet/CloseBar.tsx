import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ExtraActionRow, type ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import {
  CappedText,
  hairline,
  IconButton,
  ink,
  space,
  surface,
  Text,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useIsFelt } from '@/services/loading/useIsFelt';
import type { ChatSheet } from './ChatSheet';

interface CloseBarProps {
  /** The name of the close button. */
  label: string;
  title?: string;
  height?: number;
  onClose: () => void;
  /** Stand at the far end. */
  actions?: readonly ExtraActionItem[];
  /** Lies behind the button. */
  children?: ReactNode;
}

/** A chat that has just loaded may still be starting, and would lose what it has begun. */
const SILENCE_MS = 5000;

/** For a chat whose scripts got lost, and a page that a link in the chat has led to. */
export function useRetryActions({ isSilent, reload }: ChatSheet): ExtraActionItem[] {
  const isStuck = useIsFelt(isSilent, SILENCE_MS);
  return isStuck ? [{ title: t('List.retry'), testID: 'ASSISTANT_retry', onPress: reload }] : [];
}

export function CloseBar({ label, title, height = 50, onClose, actions = [], children }: CloseBarProps) {
  return (
    <CappedText>
      <View style={[styles.bar, { minHeight: height }]}>
        {children}
        <IconButton name="ActionClose" size={24} color={ink.normal} label={label} onPress={onClose} />
        {Boolean(title) && (
          <Text role="heading" size="title" weight="bold" align="center" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
        )}
        {actions.length > 0 && <ExtraActionRow actions={actions} />}
      </View>
    </CappedText>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.xs,
    borderBottomWidth: hairline,
    borderColor: surface.line,
  },
  title: { flex: 1, marginRight: touchTarget },
});
