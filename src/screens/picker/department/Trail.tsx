import { useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import type { DepartmentRecord } from '@contract/api/lookups';
import { hairline, Icon, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { useTheme } from '@/store';

interface TrailProps {
  departments: readonly DepartmentRecord[];
  onPress: (department: DepartmentRecord) => void;
}

/** The ancestors of the open level. */
export function Trail({ departments, onPress }: TrailProps) {
  const { primary } = useTheme().theme;
  const maxWidth = useWindowDimensions().width * 0.4;
  const row = useRef<ScrollView>(null);
  if (departments.length === 0) return null;
  return (
    <ScrollView
      ref={row}
      horizontal
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={() => row.current?.scrollToEnd()}
      style={styles.trail}
      contentContainerStyle={styles.steps}
    >
      {departments.map((department) => (
        <Touchable key={department.department_id} onPress={() => onPress(department)} style={styles.step}>
          <Text weight="bold" color={primary} numberOfLines={1} ellipsizeMode="middle" style={{ maxWidth }}>
            {department.department_name}
          </Text>
          <Icon name="ArrowRight" size={16} />
        </Touchable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  trail: { flexGrow: 0, flexShrink: 0, borderBottomWidth: hairline, borderColor: surface.line },
  steps: { gap: space.xs, paddingHorizontal: space.lg },
  step: { height: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
});
