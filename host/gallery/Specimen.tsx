/*
 * Draws a caption above whatever children it gets. The gallery pages wrap their examples in it,
 * and the test ID marks each block.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { font, ink, space } from '@/components/UIComponent/foundation';

/** One state of one component, under its title. */
export function Specimen({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View testID="gallery.specimen">
      <Text style={styles.title}>{title}</Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { ...font.caption, color: ink.soft, padding: space.lg, paddingBottom: space.sm },
});
