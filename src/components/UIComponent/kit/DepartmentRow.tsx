/*
 * Builds a row of a department picker on `SelectableContainerCell`, with separate handlers for the
 * mark and the body. The owner holds the selection and passes it in; the row only reports presses.
 * A row with children shows an arrow, and its body opens them instead of selecting.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/store';
import { Icon, ink, surface, Text } from '../foundation';
import { SelectableContainerCell } from './SelectableContainerCell';
import { CellStyles } from './styles';

interface DepartmentRowProps {
  title: string;
  description?: string;
  hasChildren?: boolean;
  selected: boolean;
  /** It can't be selected, but still leads to its children. */
  disabled?: boolean;
  /** Greys the texts as well. */
  locked?: boolean;
  testID?: string;
  onSelect: () => void;
  onOpen?: () => void;
}

/** A department to choose: the mark selects it; the body leads to its children, or selects it too. */
export function DepartmentRow({ title, description, hasChildren, selected, locked, ...props }: DepartmentRowProps) {
  const { theme } = useTheme();
  // `locked` includes `disabled`, but not the other way round: a row that is merely disabled keeps
  // its normal text colours.
  const disable = props.disabled || locked;
  // `onOpen` is ignored for a row without children. Where there are children but no `onOpen`, the
  // body falls back to selecting.
  const open = hasChildren ? props.onOpen : undefined;
  // The body's `onPress` tries `open` before it looks at `disable`, so the way to the children
  // stays when the row can't be selected.
  return (
    <View>
      <SelectableContainerCell
        backgroundColor={surface.card}
        label={title}
        selected={selected}
        disable={disable}
        testID={props.testID}
        onPressSelect={props.onSelect}
        onPress={open ?? (disable ? undefined : props.onSelect)}
      >
        <View style={styles.texts}>
          <Text color={locked ? ink.faint : ink.strong}>{title}</Text>
          {!!description && (
            <Text numberOfLines={2} size="caption" color={locked ? ink.faint : ink.soft}>
              {description}
            </Text>
          )}
        </View>
        {hasChildren && <Icon name="ArrowRightGray" color={theme.primary} style={styles.arrow} />}
      </SelectableContainerCell>
      <View style={[CellStyles.SeperateBottom, styles.separator]} />
    </View>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1 }, arrow: { alignSelf: 'center' }, separator: { left: 56 } });
