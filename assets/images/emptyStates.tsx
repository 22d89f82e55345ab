/*
 * Draws small line pictures on a shared 120 by 120 backdrop. Each picture hands its paths to the
 * backdrop component, which supplies the tint, the white fill and the stroke, so the paths
 * themselves name no colour.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Ellipse, G, Path, type SvgProps } from 'react-native-svg';

/** A pale disc and a shadow behind a line drawing. */
function Scene({ width, height, color, children }: SvgProps & { children: ReactNode }) {
  // The default fit shows the whole square: a 240 by 120 box keeps scale 1 and leaves 60 units
  // free on either side.
  return (
    <Svg width={width} height={height} viewBox="0 0 120 120">
      <Circle cx={60} cy={58} r={50} fill={color} opacity={0.08} />
      <Ellipse cx={60} cy={96} rx={30} ry={3.5} fill={color} opacity={0.14} />
      <G fill="white" stroke={color} strokeOpacity={0.6} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round">
        {children}
      </G>
    </Svg>
  );
}

export function EmptyTray(props: SvgProps) {
  return (
    <Scene {...props}>
      <Path d="M30 66l10-19a4 4 0 0 1 3.5-2h33a4 4 0 0 1 3.5 2l10 19v17a5 5 0 0 1-5 5H35a5 5 0 0 1-5-5z" />
      <Path d="M30 66h18l4 8h16l4-8h18M60 26v9M45 29l3 6M75 29l-3 6" fill="none" />
    </Scene>
  );
}

export function EmptyReceipts(props: SvgProps) {
  return (
    <Scene {...props}>
      <Path d="M38 32a4 4 0 0 1 4-4h36a4 4 0 0 1 4 4v57l-7.3-5-7.4 5-7.3-5-7.3 5-7.4-5-7.3 5z" />
      <Path d="M48 43h24M48 54h24M48 65h13" fill="none" />
    </Scene>
  );
}
