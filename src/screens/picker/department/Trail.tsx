/*
 * Draws the path to the open level as a strip of pressable names, each followed by an arrow. It
 * keeps no state: a press passes the department to the caller, which decides the level to open.
 */
import { StyleSheet, useWindowDimensions } from 'react-native';
import type { DepartmentRecord } from '@contract/api/lookups';
import { hairline, Icon, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { useTheme } from '@/store';
import { GrowingStrip } from '../GrowingStrip';

interface TrailProps {
  departments: readonly DepartmentRecord[];
  onPress: (department: DepartmentRecord) => void;
}

/** The ancestors of the open level. */
export function Trail({ departments, onPress }: TrailProps) {
  // Each name gets at most 40% of the window's width, 160 of 400, so a long one is cut in its
  // middle and leaves room for its neighbours.
  const { primary } = useTheme().theme;
  const maxWidth = useWindowDimensions().width * 0.4;
  // At the top level there are no ancestors, and an empty strip would still draw its bottom
  // border.
  if (departments.length === 0) return null;
  return (
    <GrowingStrip style={styles.trail} contentContainerStyle={styles.steps}>
      {departments.map((department) => (
        <Touchable key={department.department_id} onPress={() => onPress(department)} style={styles.step}>
          <Text weight="bold" color={primary} numberOfLines={1} ellipsizeMode="middle" style={{ maxWidth }}>
            {department.department_name}
          </Text>
          <Icon name="ArrowRight" size={16} />
        </Touchable>
      ))}
    </GrowingStrip>
  );
}

const styles = StyleSheet.create({
  trail: { borderBottomWidth: hairline, borderColor: surface.line },
  steps: { gap: space.xs, paddingHorizontal: space.lg },
  step: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
});
