import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { testId } from './testId';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'onPress'> {
  style?: StyleProp<ViewStyle>;
  pressedOpacity?: number;
  onPress?: () => unknown;
}

/** Whatever can be pressed: it has a role, dims under the finger and carries its `testID` the platform's way. */
export function Touchable({ style, pressedOpacity = 0.7, onPress, testID, ...rest }: TouchableProps) {
  return (
    <Pressable
      role="button"
      {...rest}
      {...testId(testID)}
      onPress={onPress && (() => void onPress())}
      style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]}
    />
  );
}
