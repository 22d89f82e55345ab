import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import type { IconName } from '@/common/icons';
import { getActionColor, type ActionModule } from '@/common/theme';
import { useTheme } from '@/store';
import { Icon } from './Icon';
import { readable } from './readable';
import { Text } from './Text';
import { ink, radius, space, touchTarget } from './tokens';
import { Touchable } from './Touchable';

export interface ButtonProps {
  title: string;
  onPress?: () => unknown;
  /** Filled ("primary"), outlined ("secondary") or tinted ("card"). */
  look?: ActionModule;
  positive?: boolean;
  disabled?: boolean;
  /** A lower face, for cards and section headers. The area that takes the touch stays as high. */
  compact?: boolean;
  icon?: IconName;
  iconColor?: string;
  testID?: string;
  /** Places the button among its neighbours. */
  style?: StyleProp<ViewStyle>;
  /** Overrides the drawn face. */
  faceStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

export function Button(props: ButtonProps) {
  const { title, look = 'primary', positive = true, disabled = false, compact, icon } = props;
  const { color: ownColor, backgroundColor, borderColor } = getActionColor(useTheme(), positive, !disabled, look);
  const enabledColor = look === 'card' ? readable(ownColor, backgroundColor) : ownColor;
  // The theme's disabled shade is too pale to tell what the button would do.
  const color = disabled ? ink.faint : enabledColor;
  return (
    <Touchable
      onPress={props.onPress}
      disabled={disabled}
      testID={props.testID}
      pressedOpacity={0.9}
      style={[styles.target, props.style]}
    >
      <View style={[styles.face, compact && styles.compact, { backgroundColor, borderColor }, props.faceStyle]}>
        {icon && <Icon name={icon} size={14.4} color={props.iconColor ?? color} />}
        <Text
          size={compact ? 'caption' : 'body'}
          weight="medium"
          align="center"
          color={color}
          ground={backgroundColor}
          style={[styles.title, props.textStyle]}
        >
          {title}
        </Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  target: { minHeight: touchTarget, minWidth: touchTarget, justifyContent: 'center' },
  face: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xs,
    paddingHorizontal: space.md,
    paddingVertical: space.xxs,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  compact: { minHeight: 28 },
  title: { flexShrink: 1, lineHeight: 16 },
});
