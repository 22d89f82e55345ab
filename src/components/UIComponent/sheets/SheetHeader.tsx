/*
 * Lays out a sheet's top bar as a row of three: a slot for a button, a centred title, and a slot
 * at the other end. The two slots share equally the width that the title leaves, so the title
 * stays in the middle even when one slot is empty. One colour serves both the title and the
 * default close mark.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { BAR_TEXT_SCALE, hairline, IconButton, ink, space, surface, Text, touchTarget } from '../foundation';

interface SheetHeaderProps {
  title?: string;
  /**
   * Called by the default close mark alone; with `left` given, that node has to do its own
   * closing.
   */
  onClose: () => void;
  /** Replaces the close mark. */
  left?: ReactNode;
  /** A button at the other end. */
  right?: ReactNode;
  color?: string;
  /**
   * Also handed to the title as its `ground`.
   */
  backgroundColor?: string;
}

export function SheetHeader({ title, onClose, left, right, color = ink.strong, backgroundColor }: SheetHeaderProps) {
  return (
    <View style={[styles.header, { backgroundColor }]}>
      <View style={styles.side}>
        {left ?? (
          <IconButton
            name="ActionClose"
            label={t('button.cancel')}
            color={color}
            onPress={onClose}
            testID="SHEET_close"
          />
        )}
      </View>
      <Text
        role="heading"
        numberOfLines={2}
        maxFontSizeMultiplier={BAR_TEXT_SCALE}
        size="title"
        weight="medium"
        align="center"
        color={color}
        ground={backgroundColor}
        style={styles.title}
      >
        {title}
      </Text>
      <View style={[styles.side, styles.end]}>{right}</View>
    </View>
  );
}

/**
 * `flexBasis: 0` makes the sides equal whatever they hold, and `minWidth` keeps an empty side from
 * collapsing beside a long title.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.xs,
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
  },
  side: { flexGrow: 1, flexBasis: 0, minWidth: touchTarget, flexDirection: 'row' },
  end: { justifyContent: 'flex-end' },
  title: { flexShrink: 1, maxWidth: '60%' },
});
