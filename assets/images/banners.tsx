/*
 * Draws banner artwork as SVG that scales with its box. One component lays down the coloured
 * ground with faint white shapes and puts its children on top; the other passes its own drawing in
 * as those children, so both share one 360 by 140 coordinate space.
 */
import Svg, { Circle, G, Path, Rect, type SvgProps } from 'react-native-svg';

/** Soft shapes on the theme's colour. It covers whatever box it is given. */
export function PlainBanner({ width, height, color, children }: SvgProps) {
  // With "slice" the larger scale wins and the overflow is cropped: a 390 by 200 box scales by
  // 200/140, about 1.43, and loses some 62 units on the left and right.
  return (
    <Svg width={width} height={height} viewBox="0 0 360 140" preserveAspectRatio="xMidYMid slice">
      <Rect width={360} height={140} fill={color} />
      <G fill="white">
        <Circle cx={320} cy={10} r={90} opacity={0.12} />
        <Circle cx={30} cy={150} r={80} opacity={0.1} />
        <Path d="M0 118c70-34 130 14 200-6s110-40 160-24v52H0z" opacity={0.12} />
      </G>
      {children}
    </Svg>
  );
}

/** A trip, its receipt and the approval. */
export function Banner(props: SvgProps) {
  // The nested drawing replaces any children that come in through the spread props.
  return (
    <PlainBanner {...props}>
      <G fill="none" stroke="white" strokeLinecap="round" strokeLinejoin="round">
        <Path d="M48 96c30-6 34-34 62-30s30 26 66 10" strokeWidth={2} strokeDasharray="1 7" />
        <Path d="M48 88s-13-13-13-23a13 13 0 0 1 26 0c0 10-13 23-13 23z" fill="white" stroke="none" />
      </G>
      <Circle cx={48} cy={65} r={5} fill={props.color} />
      <Rect x={236} y={38} width={80} height={52} rx={7} fill="white" opacity={0.45} transform="rotate(10 276 64)" />
      <Path d="M192 32a6 6 0 0 1 6-6h54a6 6 0 0 1 6 6v84l-11-6-11 6-11-6-11 6-11-6-11 6z" fill="white" />
      <Path
        d="M205 46h40M205 60h40M205 74h22"
        stroke={props.color}
        strokeWidth={4}
        strokeLinecap="round"
        opacity={0.4}
      />
      <Circle cx={260} cy={96} r={17} fill="#37B95D" stroke="white" strokeWidth={3} />
      <Path
        d="M252 96l6 6 10-11"
        fill="none"
        stroke="white"
        strokeWidth={3.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </PlainBanner>
  );
}
