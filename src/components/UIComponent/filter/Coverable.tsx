import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The list area under a filter bar. An editor covers the list instead of replacing it, so the list keeps its place. */
export function Coverable({ cover, children }: { cover: ReactNode; children: ReactNode }) {
  return (
    <View style={styles.fill}>
      <View aria-hidden={Boolean(cover)} style={styles.fill}>
        {children}
      </View>
      {cover ? <View style={StyleSheet.absoluteFill}>{cover}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
