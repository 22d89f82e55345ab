/*
 * Puts a heading, with a mark if the part is required, above whatever children it is given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { RequiredMark } from '@/components/UIComponent/cells/CellParts';
import { ink, space, Text } from '@/components/UIComponent/foundation';

interface SectionProps {
  caption: string;
  /**
   * An explicit undefined also gets the default, so a caller can pass a colour for the error case
   * alone.
   */
  color?: string;
  required?: boolean;
  children: ReactNode;
}

/** A part of the receipt that is more than a row. */
export function Section({ caption, color = ink.soft, required, children }: SectionProps) {
  return (
    <View style={styles.section}>
      <Text role="heading" color={color}>
        {caption}
        {required && <RequiredMark />}
      </Text>
      {children}
    </View>
  );
}

/**
 * The gap also separates the children from one another.
 */
const styles = StyleSheet.create({
  section: { paddingHorizontal: space.lg, paddingVertical: space.md, gap: space.sm },
});
