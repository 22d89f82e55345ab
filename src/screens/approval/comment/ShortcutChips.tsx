/*
 * Draws the saved comments as wrapping chips, under a heading with a button that switches editing
 * on and off. It holds no state: the parent owns `editing` and gets each chip's tap through the
 * same `onPress`, whether or not the close marks show. So the parent decides if a tap inserts the
 * comment or deletes it.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ApprovalShortcut } from '@contract/api/approval';
import { Icon, ink, radius, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';

interface ShortcutChipsProps {
  shortcuts: readonly ApprovalShortcut[];
  editing: boolean;
  parentPaddingHorizontal: number;
  testID: string;
  onToggleEditing: () => void;
  /**
   * Gets the shortcut as it is stored; only the text on the chip is trimmed.
   */
  onPress: (shortcut: ApprovalShortcut) => void;
}

const MAX_HEIGHT = 468;
/** What two chips in a row each leave for the gap between them and for their close marks. */
const CHIP_MARGIN = 20;

export function ShortcutChips({ shortcuts, editing, testID, ...props }: ShortcutChipsProps) {
  const { primary } = useTheme().theme;
  // Half the window less the margin and one side's padding, so that two of the longest chips fit
  // in a row. With a window of 390 and a padding of 16 that is 195 - 20 - 16 = 159; two chips take
  // 318 of the 358 between the paddings and leave 40.
  const maxWidth = useWindowDimensions().width / 2 - CHIP_MARGIN - props.parentPaddingHorizontal;
  return (
    <View>
      <View style={styles.header}>
        <Text role="heading" weight="medium">
          {t('ApprovalNote.shortcut')}
        </Text>
        <Touchable testID={`ShortcutInput_edit_btn_${testID}`} onPress={props.onToggleEditing} style={styles.edit}>
          <Icon name="ShortcutsEdit" size={14} color={primary} />
          <Text color={primary}>{t(editing ? 'button.done' : 'button.edit')}</Text>
        </Touchable>
      </View>
      <View style={styles.chips}>
        {shortcuts.map((shortcut, index) => (
          <Touchable
            key={shortcut.cid ?? index}
            testID={`ShortcutInput_item_${testID}_${index}`}
            onPress={() => props.onPress(shortcut)}
            style={styles.target}
          >
            <View style={[styles.chip, { maxWidth }]}>
              <Text numberOfLines={1} color={ink.normal}>
                {shortcut.note?.trim()}
              </Text>
            </View>
            {editing && <Icon name="ActionClose" size={14} color={ink.inverse} style={styles.close} />}
          </Touchable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  edit: { minWidth: touchTarget, minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  chips: { maxHeight: MAX_HEIGHT, flexDirection: 'row', flexWrap: 'wrap', columnGap: space.md },
  target: { minHeight: touchTarget, justifyContent: 'center' },
  chip: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: space.md,
    borderRadius: radius.round,
    backgroundColor: surface.page,
  },
  close: {
    position: 'absolute',
    top: space.xxs,
    right: -space.xxs,
    borderRadius: radius.round,
    backgroundColor: ink.faint,
  },
});
