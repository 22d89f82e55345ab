import { createContext, useContext } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import type { IconName } from '@/common/icons';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { BAR_TEXT_SCALE, Icon, NARROW_WINDOW, space, Text, Touchable, touchTarget } from './foundation';

/** The colour of header buttons where it isn't the theme's: a bottom card has its header inverted. */
export const HeaderTint = createContext<string | undefined>(undefined);

interface HeaderButtonProps {
  /** Drawn as the button, or said for its `icon`. */
  title: string;
  icon?: IconName;
  /** The title stands beneath an icon that wouldn't explain itself. */
  captioned?: boolean;
  /** In place of the header's tint. */
  color?: string;
  disabled?: boolean;
  testID?: string;
  onPress: () => unknown;
}

export function HeaderButton({
  title,
  icon,
  captioned,
  color: ownColor,
  disabled,
  testID,
  onPress,
}: HeaderButtonProps) {
  const { navigation } = useTheme();
  const isNarrow = useWindowDimensions().width < NARROW_WINDOW;
  const cardTint = useContext(HeaderTint);
  const color = ownColor ?? cardTint ?? navigation.tint;
  const ground = cardTint ? navigation.tint : navigation.background;
  return (
    <Touchable
      accessibilityLabel={title}
      {...{ disabled, testID, onPress }}
      pressedOpacity={0.9}
      style={[styles.button, (captioned || (isNarrow && !icon)) && styles.narrow, disabled && styles.dimmed]}
    >
      {icon ? (
        <Icon name={icon} size={24} color={color} />
      ) : (
        <Text
          numberOfLines={2}
          maxFontSizeMultiplier={BAR_TEXT_SCALE}
          weight="medium"
          align="center"
          {...{ color, ground }}
        >
          {title}
        </Text>
      )}
      {captioned && (
        <Text size="tiny" numberOfLines={1} maxFontSizeMultiplier={BAR_TEXT_SCALE} {...{ color, ground }}>
          {title}
        </Text>
      )}
    </Touchable>
  );
}

/** The way back, at the left end of every header. */
export function HeaderBackButton({ onPress }: Pick<HeaderButtonProps, 'onPress'>) {
  return <HeaderButton title={t('button.back')} icon="NavigationBack" testID="GLOBAL_BACK" onPress={onPress} />;
}

const styles = StyleSheet.create({
  button: {
    minHeight: touchTarget,
    minWidth: touchTarget,
    // A long title breaks rather than running into the header's own.
    maxWidth: 112,
    paddingHorizontal: space.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
  narrow: { paddingHorizontal: 6 },
  dimmed: { opacity: 0.5 },
});
