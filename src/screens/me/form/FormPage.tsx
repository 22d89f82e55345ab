import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { surface } from '@/components/UIComponent/foundation';

/** The scrolling part of a form. A press counts also while the keyboard is up. */
export function FormPage({ children }: { children: ReactNode }) {
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.rows}>
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ rows: { backgroundColor: surface.card } });
