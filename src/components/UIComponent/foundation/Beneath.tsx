import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  covered: boolean;
  children: ReactNode;
}

/**
 * What a layer may cover. Screen readers then can't reach it: on Android they don't heed that the layer is modal. It
 * always stays a view of its own, as the phone would otherwise take its content out and put it back at each change.
 */
export function Beneath({ covered, children }: Props) {
  return (
    <View aria-hidden={covered} collapsable={false} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
