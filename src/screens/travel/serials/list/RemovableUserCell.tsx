/*
 * Draws one chosen user as a small tile, an avatar above a name, with a remove button over its
 * corner. It keeps no state: a press only reports the id, and the tile goes when the caller leaves
 * that user out of its list.
 */
import { StyleSheet, View } from 'react-native';
import { IconButton, ink, space, Text } from '@/components/UIComponent/foundation';
import { WorkflowUserIcon } from '@/components/UIComponent/workflow/WorkflowUserIcon';
import { t } from '@/i18n';

interface RemovableUserCellProps {
  name: string;
  nameAbbr: string;
  radius: number;
  removeId: number;
  onRemovePress: (id: number) => void;
}

export function RemovableUserCell({ name, nameAbbr, radius, removeId, onRemovePress }: RemovableUserCellProps) {
  return (
    <View style={styles.cell}>
      <WorkflowUserIcon name={nameAbbr} radius={radius} highlighted />
      <Text size="caption" numberOfLines={1} color={ink.normal} style={styles.name}>
        {name}
      </Text>
      <IconButton
        name="WorkflowRemove"
        size={18}
        label={`${t('button.delete')} ${name}`}
        testID={`Workflow_User_remove_${removeId}`}
        onPress={() => onRemovePress(removeId)}
        style={styles.badge}
      />
    </View>
  );
}

/**
 * The fixed width and the one-line name keep the tiles equal, however long a name is. The badge is
 * positioned absolutely, so it takes no room from the avatar.
 */
const styles = StyleSheet.create({
  cell: { width: 76, alignItems: 'center', gap: space.xs, paddingTop: space.sm },
  name: { maxWidth: '100%' },
  badge: { position: 'absolute', top: -space.sm, right: -space.xs },
});
