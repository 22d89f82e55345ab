import { StyleSheet } from 'react-native';
import { useTheme } from '@/store';
import { BAR_TEXT_SCALE, Text, type TextProps } from './foundation';

/** A line of a screen's own header title. The header can't grow, so a long one shrinks, as far as it can still be read. */
export function HeaderText(props: TextProps) {
  const { tint, background } = useTheme().navigation;
  return (
    <Text
      color={tint}
      ground={background}
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={0.7}
      maxFontSizeMultiplier={BAR_TEXT_SCALE}
      {...props}
    />
  );
}

/** A title that stands on one line, alone or beside an arrow. */
export function TitleText(props: TextProps) {
  return <HeaderText {...props} style={styles.title} />;
}

const styles = StyleSheet.create({
  title: { fontSize: 17, lineHeight: 24, fontWeight: 'bold' },
});
