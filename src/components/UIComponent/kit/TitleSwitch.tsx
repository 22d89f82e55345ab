/** A header title that chooses between the lists of a screen. */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { Icon, space, surface, Touchable, touchTarget } from '../foundation';
import { TitleText } from '../HeaderText';
import { PickerRow } from './PickerRow';

/**
 * `open` is owned by the parent and feeds only `aria-expanded`; the arrow is drawn the same way in
 * both states. Showing and hiding the menu is up to the `onPress` handler.
 */
export function NavigationSwitchControl(props: { title: string; open: boolean; testID?: string; onPress: () => void }) {
  const { tint } = useTheme().navigation;
  return (
    <Touchable
      aria-expanded={props.open}
      testID={props.testID ?? 'NavigationSwitchControl'}
      onPress={props.onPress}
      style={styles.title}
    >
      <TitleText>{props.title}</TitleText>
      <Icon name="ArrowExpand" size={16} color={tint} />
    </Touchable>
  );
}

interface SwitchMenuProps<Choice> {
  /**
   * The choices become React keys as well as test ids, so duplicates would clash.
   */
  choices: readonly Choice[];
  current: Choice;
  titleOf: (choice: Choice) => string;
  /**
   * Picking a row does not call `onClose`; a parent that wants the menu gone after a choice must
   * close it in this handler.
   */
  onPick: (choice: Choice) => void;
  onClose: () => void;
}

/** Covers the page under the header. Each row has its choice as its test id. */
export function SwitchMenu<Choice extends string>(props: SwitchMenuProps<Choice>) {
  // The menu and the scrim are siblings without a wrapper. The scrim's `flex: 1` takes the height
  // the rows leave, so the parent must be a column with a height of its own.
  return (
    <>
      <View style={styles.menu}>
        {props.choices.map((choice) => (
          <PickerRow
            key={choice}
            title={props.titleOf(choice)}
            mark="check"
            selected={choice === props.current}
            testID={choice}
            onPress={() => props.onPick(choice)}
          />
        ))}
      </View>
      <Touchable
        accessibilityLabel={t('button.cancel')}
        pressedOpacity={1}
        onPress={props.onClose}
        style={styles.scrim}
      />
    </>
  );
}

const styles = StyleSheet.create({
  title: { height: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  menu: { backgroundColor: surface.card },
  scrim: { flex: 1, backgroundColor: surface.scrim },
});
