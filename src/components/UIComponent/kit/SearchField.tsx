/*
 * Lays out a search icon, a text input and a clear button over a rounded background. It keeps no
 * text of its own: `value` comes from the caller, who also has to empty it in `onClear`.
 */
import type { Ref } from 'react';
import { StyleSheet, type TextInput, View, type StyleProp, type TextInputProps, type ViewStyle } from 'react-native';
import { t } from '@/i18n';
import { BAR_TEXT_SCALE, font, Icon, IconButton, ink, Input, radius, space, surface, touchTarget } from '../foundation';

interface SearchFieldProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  /**
   * The clear button is there for anything but an empty string, even for a single space.
   */
  value: string;
  onClear: () => void;
  /** The clear button carries it with "_Clear". */
  testID: string;
  iconColor?: string;
  textColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** The look of every search field. Screens take `SearchBarView`, which also holds the text and spaces its reports. */
export function SearchField({ onClear, testID, iconColor, textColor = ink.normal, style, ...input }: SearchFieldProps) {
  // The order of the input's props matters: callers can override what stands before the spread,
  // such as `returnKeyType`, but not `testID` or the inner style after it. The caller's `style`
  // goes to the outer field.
  return (
    <View style={[styles.field, style]}>
      <View style={styles.face} />
      <Icon name="SearchBar" size={18} color={iconColor} />
      <Input
        role="searchbox"
        maxFontSizeMultiplier={BAR_TEXT_SCALE}
        returnKeyType="done"
        autoCapitalize="none"
        autoCorrect={false}
        {...input}
        testID={testID}
        style={[styles.input, { color: textColor }]}
      />
      {input.value !== '' && (
        <IconButton name="SearchBarClear" label={t('button.clear')} onPress={onClear} testID={`${testID}_Clear`} />
      )}
    </View>
  );
}

/**
 * `minWidth: 0` lets the input shrink, so that the clear button keeps its place in the row.
 */
const styles = StyleSheet.create({
  field: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', paddingLeft: space.md },
  // Drawn lower than the area that takes the touch.
  face: {
    ...StyleSheet.absoluteFill,
    marginVertical: space.xs,
    borderRadius: radius.md,
    backgroundColor: surface.page,
  },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: touchTarget,
    paddingHorizontal: space.sm,
    fontSize: font.body.fontSize,
    zIndex: 1,
  },
});
