import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Beneath } from '../foundation';

/** The list area under a filter bar. An editor covers the list instead of replacing it, so the list keeps its place. */
export function Coverable({ cover, children }: { cover: ReactNode; children: ReactNode }) {
  return (
    <View style={styles.fill}>
      <Beneath covered={Boolean(cover)}>{children}</Beneath>
      {cover ? <View style={StyleSheet.absoluteFill}>{cover}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
