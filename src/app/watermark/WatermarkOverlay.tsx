/*
 * Lays the company's watermark over the app as a layer of rotated texts. CompanyWatermark selects
 * the settings from the store, and WatermarkOverlay bounds them, measures itself and places the
 * tiles that layTiles computes.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, Text, View, type LayoutChangeEvent, type StyleProp, type ViewStyle } from 'react-native';
import { shallowEqual } from 'react-redux';
import { Colors } from '@/common/theme';
import { useAppSelector } from '@/store';
import { getWatermarkConfig, layTiles, lineHeightFactor, settleLook, type WatermarkConfig } from './watermark';

export function CompanyWatermark() {
  // The selector builds a new object at each call; comparing field by field avoids a render for
  // every unrelated change of the store.
  const config = useAppSelector((state) => getWatermarkConfig(state.baseDataReducer), shallowEqual);
  return config ? <WatermarkOverlay {...config} /> : null;
}

function WatermarkOverlay({
  text,
  style,
  ...look
}: WatermarkConfig & { fontSize?: number; style?: StyleProp<ViewStyle> }) {
  // look is a new rest object in each render, so the memo depends on its single fields.
  const { opacity, gap, fontSize } = useMemo(
    () => settleLook({ opacity: look.opacity, gap: look.gap, fontSize: look.fontSize }),
    [look.opacity, look.gap, look.fontSize],
  );
  // Zero until the first layout event, and layTiles answers a zero size with no tiles. The layer
  // is therefore drawn empty once, just to be measured.
  const [width, setWidth] = useState(0);
  const [height, setHeight] = useState(0);
  const tiles = useMemo(() => layTiles(width, height, text, gap, fontSize), [width, height, text, gap, fontSize]);
  // Stands after the hooks, since their number must be the same in each render.
  if (!text.trim()) return null;

  function measure({ nativeEvent: { layout } }: LayoutChangeEvent) {
    setWidth(layout.width);
    setHeight(layout.height);
  }

  return (
    <View aria-hidden onLayout={measure} style={[styles.layer, style]}>
      {tiles.map(({ key, left, top }) => (
        <Text
          key={key}
          numberOfLines={1}
          allowFontScaling={false}
          style={[styles.tile, { left, top, opacity, fontSize, lineHeight: lineHeightFactor * fontSize }]}
        >
          {text}
        </Text>
      ))}
    </View>
  );
}

/**
 * Touches pass through the layer to the screens below, and the tiles that reach past the edges are
 * clipped.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  tile: {
    position: 'absolute',
    color: Colors.DefaultTextGrey,
    includeFontPadding: false,
    transform: [{ rotate: '-22deg' }],
  },
});
