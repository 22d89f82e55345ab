import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const DOUBLE_TAP_MS = 300;

/** True until a moment after the cover has gone. */
function useIsShielded(covered: boolean): boolean {
  const [shielded, setShielded] = useState(covered);
  if (covered && !shielded) setShielded(true);
  useEffect(() => {
    if (covered) return undefined;
    const timer = setTimeout(() => setShielded(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [covered]);
  return shielded;
}

/**
 * The list area under a filter bar. An editor covers the list instead of replacing it, so the list keeps its place. The
 * second half of a double tap on "Done" must not open the row beneath.
 */
export function Coverable({ cover, children }: { cover: ReactNode; children: ReactNode }) {
  const covered = Boolean(cover);
  const shielded = useIsShielded(covered);
  return (
    <View style={styles.fill}>
      <View aria-hidden={covered} style={[styles.fill, shielded && styles.shielded]}>
        {children}
      </View>
      {cover ? <View style={StyleSheet.absoluteFill}>{cover}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, shielded: { pointerEvents: 'none' } });
