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
  /** The mark takes no press; the body still does. */
  disabled?: boolean;
  /** Greys the texts as well. */
  locked?: boolean;
  testID?: string;
  onSelect: () => void;
  onOpen?: () => void;
}

/** A department to choose: the mark selects it, the body leads to its children. */
export function DepartmentRow({ title, description, hasChildren, selected, locked, ...props }: DepartmentRowProps) {
  const { theme } = useTheme();
  return (
    <View>
      <SelectableContainerCell
        backgroundColor={surface.card}
        label={title}
        selected={selected}
        disable={props.disabled || locked}
        testID={props.testID}
        onPressSelect={props.onSelect}
        onPress={hasChildren ? props.onOpen : undefined}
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
