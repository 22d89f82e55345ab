import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { showFailureOf } from '@/services/failures';
import { isStrayTap } from './doubleTap';
import { useTestId } from './testId';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'onPress'> {
  style?: StyleProp<ViewStyle>;
  pressedOpacity?: number;
  onPress?: () => unknown;
}

/** Whatever can be pressed: it has a role, dims under the finger and carries its `testID` the platform's way. When what a press starts fails, that is shown. */
export function Touchable({ style, pressedOpacity = 0.7, onPress, testID, ...rest }: TouchableProps) {
  return (
    <Pressable
      role="button"
      {...rest}
      {...useTestId(testID)}
      onPress={onPress && ((event) => isStrayTap(event) || showFailureOf(onPress()))}
      style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]}
    />
  );
}
