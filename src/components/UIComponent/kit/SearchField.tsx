import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import {
  BAR_TEXT_SCALE,
  HintedInput,
  Icon,
  IconButton,
  ink,
  radius,
  space,
  surface,
  touchTarget,
  type HintedInputProps,
} from '../foundation';

interface SearchFieldProps extends HintedInputProps {
  onClear: () => void;
  /** The clear button carries it with "_Clear". */
  testID: string;
  iconColor?: string;
}

/** The look of every search field. Screens take `SearchBarView`, which also holds the text and spaces its reports. */
export function SearchField({ onClear, testID, iconColor, style, ...input }: SearchFieldProps) {
  return (
    <View style={[styles.field, style]}>
      <View style={styles.face} />
      <Icon name="SearchBar" size={18} color={iconColor} />
      <HintedInput
        role="searchbox"
        maxFontSizeMultiplier={BAR_TEXT_SCALE}
        returnKeyType="done"
        autoCapitalize="none"
        autoCorrect={false}
        textColor={ink.normal}
        {...input}
        testID={testID}
        style={styles.input}
      />
      {input.value !== '' && (
        <IconButton name="SearchBarClear" label={t('button.clear')} onPress={onClear} testID={`${testID}_Clear`} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', paddingLeft: space.md },
  // Drawn lower than the area that takes the touch.
  face: {
    ...StyleSheet.absoluteFill,
    marginVertical: space.xs,
    borderRadius: radius.md,
    backgroundColor: surface.page,
  },
  input: { flex: 1, minWidth: 0, zIndex: 1 },
});
