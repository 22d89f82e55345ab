/*
 * Makes a button of a bare icon, with a touch area of at least `touchTarget` each way however
 * small the picture is. The icon is silent to screen readers, which is why `label` is required.
 */
import { StyleSheet } from 'react-native';
import { Icon, type IconProps } from './Icon';
import { touchTarget } from './tokens';
import { Touchable, type TouchableProps } from './Touchable';

type IconButtonProps = Pick<IconProps, 'name' | 'size' | 'color'> &
  Omit<TouchableProps, 'children'> & {
    /** What a screen reader says for the picture. */
    label: string;
  };

/**
 * `rest` is spread after the label, so an `accessibilityLabel` passed in it replaces `label`.
 */
export function IconButton({ name, size, color, label, style, ...rest }: IconButtonProps) {
  return (
    <Touchable accessibilityLabel={label} {...rest} style={[styles.target, style]}>
      <Icon name={name} size={size} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  target: { minWidth: touchTarget, minHeight: touchTarget, alignItems: 'center', justifyContent: 'center' },
});
