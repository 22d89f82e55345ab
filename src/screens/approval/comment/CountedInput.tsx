import type { ReactNode } from 'react';
import { StyleSheet, View, type TextInputProps } from 'react-native';
import { font, ink, Input, radius, space, surface, Text, touchTarget } from '@/components/UIComponent/foundation';
import { useTheme } from '@/store';

interface CountedInputProps extends Omit<TextInputProps, 'style' | 'children'> {
  value: string;
  maxLength: number;
  /** Of the box that holds the input and the counter. */
  height: number;
  /** A control at the box's bottom right; the counter moves to the left for it. */
  accessory?: ReactNode;
}

/** A box for a few sentences, which tells how much of its room is used. */
export function CountedInput({ height, accessory, ...input }: CountedInputProps) {
  const { primary } = useTheme().theme;
  return (
    <View style={[styles.box, { height }]}>
      <Input multiline {...input} style={styles.input} />
      <View style={[styles.footer, { justifyContent: accessory ? 'space-between' : 'flex-end' }]}>
        <Text size="caption" color={ink.soft}>
          <Text size="caption" color={primary}>
            {input.value.length}
          </Text>
          /{input.maxLength}
        </Text>
        {accessory}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderColor: surface.line,
    borderRadius: radius.md,
    backgroundColor: surface.inset,
  },
  input: {
    ...font.body,
    flex: 1,
    padding: 0,
    paddingTop: space.md,
    color: ink.strong,
    textAlignVertical: 'top',
  },
  footer: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.md },
});
