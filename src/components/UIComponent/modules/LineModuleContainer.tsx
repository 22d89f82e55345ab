/*
 * Frames the head of a card: a row for the title tab, the caller's content below it, and a delete
 * tab laid over the top right corner. The validity flag decides both the colors and the title, so
 * an invalid line is marked here whatever theme and title the caller passes. The delete tab exists
 * only when there is a handler for it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import { BAR_TEXT_SCALE, ink, radius, readable, space, Text, Touchable, touchTarget } from '../foundation';
import type { ModuleTheme } from './moduleLineProps';

const invalid = SystemTheme.m_claim_content_invalid;
const TAB_HEIGHT = 24;

interface LineModuleContainerProps {
  children: ReactNode;
  validFlag?: boolean;
  colorTheme: ModuleTheme;
  headerTitle?: string;
  onPressDelete?: () => void;
}

function TabText({ children, color = ink.inverse }: { children: string; color?: string }) {
  return (
    <Text maxFontSizeMultiplier={BAR_TEXT_SCALE} size="caption" weight="bold" color={color}>
      {children}
    </Text>
  );
}

/** The coloured head of a module card, with its title tab and delete tab. */
export function LineModuleContainer(props: LineModuleContainerProps) {
  const { validFlag, colorTheme, onPressDelete } = props;
  // A missing `validFlag` counts as invalid here, so callers have to pass true to get their own
  // theme and title.
  const colors = validFlag ? colorTheme : invalid;
  const title = validFlag ? props.headerTitle : t('claim.LineModule.InvalidLine');
  // The delete tab is positioned absolutely and takes no room in the layout. The minimum height of
  // the tab row keeps that room free when there is no title; without it the content would move up
  // under the delete tab.
  return (
    <View style={[styles.frame, { backgroundColor: colors.background }]}>
      <View style={[styles.tabs, onPressDelete && { minHeight: TAB_HEIGHT }]}>
        {title ? (
          <View
            style={[
              styles.tab,
              styles.title,
              validFlag ? { backgroundColor: readable(colors.primary) } : styles.invalid,
            ]}
          >
            <TabText>{title}</TabText>
          </View>
        ) : null}
      </View>
      {props.children}
      {onPressDelete && (
        <Touchable onPress={onPressDelete} pressedOpacity={0.8} style={styles.deleteTarget}>
          <View style={[styles.tab, styles.delete, { backgroundColor: colors.tint }]}>
            <TabText color={readable(colors.primary, colors.tint)}>{t('button.delete')}</TabText>
          </View>
        </Touchable>
      )}
    </View>
  );
}

/**
 * The delete target is sized by `touchTarget`, apart from the tab drawn inside it, so the area
 * that reacts to a press doesn't depend on the tab's height.
 */
const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  tabs: { flexDirection: 'row' },
  tab: { minHeight: TAB_HEIGHT, justifyContent: 'center', paddingHorizontal: space.md },
  title: { maxWidth: '60%', borderBottomRightRadius: radius.md },
  invalid: {
    backgroundColor: readable(invalid.hint),
    borderWidth: 1,
    borderColor: invalid.border,
    borderTopLeftRadius: radius.md,
  },
  deleteTarget: { position: 'absolute', top: 0, right: 0, height: touchTarget, minWidth: touchTarget },
  delete: { borderBottomLeftRadius: radius.md },
});
