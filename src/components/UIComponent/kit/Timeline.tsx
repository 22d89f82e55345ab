import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { radius, surface } from '../foundation';

export interface TimelineEntry {
  key: string | number;
  customContent: ReactNode;
  /** The dot's fill and diameter, and whether a line runs on from it; each as for the whole list when absent. */
  color?: string;
  size?: number;
  showLine?: boolean;
}

interface TimelineProps {
  items?: readonly TimelineEntry[];
  showLine?: boolean;
  lineColor?: string;
  dotColor?: string;
  dotSize?: number;
  style?: StyleProp<ViewStyle>;
  /** The content of a last row, which ends the line. */
  footerView?: ReactNode;
}

const DOT_INSET = 6;

/** Rows strung on a vertical line, a dot for each. */
export function Timeline(props: TimelineProps) {
  const { items = [], lineColor = surface.border, dotColor = surface.card, dotSize = 8, footerView } = props;
  const rows = footerView ? [...items, { key: 'timeline-footer', customContent: footerView, showLine: false }] : items;
  return (
    <View role="list" style={props.style}>
      {rows.map(({ key, customContent, color = dotColor, size = dotSize, showLine = props.showLine ?? true }) => (
        <View key={key} role="listitem" style={{ paddingLeft: size + DOT_INSET }}>
          {showLine && (
            <View style={[styles.line, { top: size + DOT_INSET, left: (size - 1) / 2, backgroundColor: lineColor }]} />
          )}
          <View style={[styles.dot, { width: size, height: size, backgroundColor: color, borderColor: lineColor }]} />
          {customContent}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { position: 'absolute', width: 1, height: '100%' },
  dot: { position: 'absolute', top: DOT_INSET, left: 0, borderWidth: 1, borderRadius: radius.round },
});
