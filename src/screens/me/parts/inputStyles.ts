import { StyleSheet } from 'react-native';
import { font, ink, radius, space, surface, touchTarget } from '@/components/UIComponent/foundation';

export const inputStyles = StyleSheet.create({
  box: { borderWidth: 1, borderColor: surface.border, borderRadius: radius.md, backgroundColor: surface.card },
  text: {
    minHeight: touchTarget,
    paddingHorizontal: space.md,
    fontSize: font.title.fontSize,
    color: ink.strong,
  },
});
