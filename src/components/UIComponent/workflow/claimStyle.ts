import { StyleSheet } from 'react-native';
import { Colors } from '@/common/theme';
import { radius, space } from '../foundation';

export const ClaimStyle = StyleSheet.create({
  /** The bordered box of a query, and of other blocks on a document. */
  BackgroundBorder: {
    marginHorizontal: space.lg,
    marginTop: space.sm,
    marginBottom: space.xs,
    borderWidth: 1,
    borderColor: Colors.Gray_238,
    borderRadius: radius.sm,
  },
});
