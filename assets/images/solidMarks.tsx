import Svg, { Circle, Path, Rect, type SvgProps } from 'react-native-svg';

const shapes = {
  disc: <Circle cx={12} cy={12} r={10.9} />,
  box: <Rect x={2.1} y={2.1} width={19.8} height={19.8} rx={2.9} />,
};

/** A white sign on a full shape that is exactly as large as the icon set's outline of it. */
function solidMark(shape: keyof typeof shapes, sign: string) {
  return function SolidMark({ width, height, color }: SvgProps) {
    return (
      <Svg width={width} height={height} viewBox="0 0 24 24" fill={color}>
        {shapes[shape]}
        <Path d={sign} fill="none" stroke="white" strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
      </Svg>
    );
  };
}

const tick = 'M7.5 12.2l3.1 3.1 5.9-6.2';

export const TickedBox = solidMark('box', tick);
export const TickedDisc = solidMark('disc', tick);
export const CrossedDisc = solidMark('disc', 'M8.5 8.5l7 7M15.5 8.5l-7 7');
export const MinusDisc = solidMark('disc', 'M7.5 12h9');
