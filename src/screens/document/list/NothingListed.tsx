/*
 * Shows the given text in the no-data view, moved down by 30%, which React Native measures against
 * the parent's width and not its height.
 */
import { StyleSheet, View } from 'react-native';
import { surface } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';

/** In place of the cards of a list. */
export function NothingListed({ text }: { text: string }) {
  return (
    <View style={styles.frame}>
      <NoDataBackgroundView description={text} backgroundColor={surface.page} />
    </View>
  );
}

const styles = StyleSheet.create({ frame: { marginTop: '30%' } });
