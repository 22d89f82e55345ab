import WheelPicker from '@quidone/react-native-wheel-picker';
import { useMemo, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { font, ink, radius, testId, Text, touchTarget } from '../foundation';
import { useWheelScrolling } from './useWheelScrolling';

interface WheelProps {
  values: readonly string[];
  value: string;
  onChange: (value: string) => void;
  width: number;
  /** An odd number of rows in sight. */
  rows: number;
  testID?: string;
}

const ITEM_ID = Platform.OS === 'ios' ? 'MonthString_Selecet_Year_Item' : undefined;

/** A wheel over a list of texts. It reports while it turns, so a quick "Done" takes what is in sight. */
export function Wheel({ values, value, onChange, width, rows, testID }: WheelProps) {
  const data = useMemo(() => values.map((text) => ({ value: text })), [values]);
  // The wheel steers back to the value it is given, so it is given a new one only when it has come to rest.
  const [resting, setResting] = useState(value);
  const frame = useRef<View>(null);
  useWheelScrolling(frame, Math.max(values.indexOf(value), 0), touchTarget);
  return (
    <View
      ref={frame}
      role="spinbutton"
      accessibilityLabel={value}
      aria-valuetext={value}
      {...testId(testID)}
      style={styles.frame}
    >
      <WheelPicker
        data={data}
        value={resting}
        width={width}
        itemHeight={touchTarget}
        visibleItemCount={rows}
        enableScrollByTapOnItem
        renderItem={renderItem}
        overlayItemStyle={styles.window}
        onValueChanged={({ item }) => setResting(item.value)}
        onValueChanging={({ item }) => onChange(item.value)}
      />
    </View>
  );
}

const renderItem = ({ item }: { item: { value: string } }) => (
  <Text allowFontScaling={false} align="center" color={ink.strong} testID={ITEM_ID} style={styles.item}>
    {item.value}
  </Text>
);

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  item: { fontSize: font.heading.fontSize, lineHeight: touchTarget },
  window: { borderRadius: radius.md },
});
