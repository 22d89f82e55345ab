import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { font, ink, radius, space, surface, testId, Text } from '@/components/UIComponent/foundation';
import { useTheme } from '@/store';

interface CountedInputProps extends Pick<TextInputProps, 'onChangeText' | 'placeholder' | 'autoFocus' | 'testID'> {
  value: string;
  maxLength: number;
  /** Of the box that holds the input and the counter. */
  height: number;
}

/** A box for a few sentences, which tells how much of its room is used. */
export function CountedInput({ height, testID, ...input }: CountedInputProps) {
  const { primary } = useTheme().theme;
  return (
    <View style={[styles.box, { height }]}>
      <TextInput multiline {...input} {...testId(testID)} placeholderTextColor={ink.faint} style={styles.input} />
      <Text size="caption" align="right" color={ink.soft}>
        <Text size="caption" color={primary}>
          {input.value.length}
        </Text>
        /{input.maxLength}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    padding: space.md,
    borderWidth: 1,
    borderColor: surface.line,
    borderRadius: radius.md,
    backgroundColor: surface.inset,
  },
  input: { ...font.body, flex: 1, padding: 0, color: ink.strong, textAlignVertical: 'top', outlineWidth: 0 },
});
