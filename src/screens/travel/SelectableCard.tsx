import { StyleSheet, View } from 'react-native';
import { space, surface } from '@/components/UIComponent/foundation';
import {
  SelectableContainerCell,
  type SelectableContainerCellProps,
} from '@/components/UIComponent/kit/SelectableContainerCell';

/** A white card with a select box, spaced for a list of them. */
export function SelectableCard(props: SelectableContainerCellProps) {
  return (
    <View style={styles.spacing}>
      <SelectableContainerCell
        withBorderFlag
        backgroundColor="transparent"
        contentBackgroundColor={surface.card}
        {...props}
      />
    </View>
  );
}

const styles = StyleSheet.create({ spacing: { paddingVertical: space.xs } });
