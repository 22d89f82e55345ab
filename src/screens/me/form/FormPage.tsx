import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';

/** The scrolling part of a form. A press counts also while the keyboard is up. */
export function FormPage({ children }: { children: ReactNode }) {
  return <ScrollView keyboardShouldPersistTaps="handled">{children}</ScrollView>;
}
