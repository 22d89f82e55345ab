export { Button, type ButtonProps } from './Button';
export { HostPicture } from './HostPicture';
export { Icon } from './Icon';
export { IconButton } from './IconButton';
export { readable } from './readable';
export { testId } from './testId';
export { Text, type TextProps } from './Text';
export { font, hairline, ink, radius, space, surface, touchTarget } from './tokens';
export { Touchable, type TouchableProps } from './Touchable';
