/*
 * Shows a translated notice with an icon in the usual screen frame, and takes neither props nor
 * state, so it can be drawn for any route.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, ink, space, Text } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';

/** Stands in for every name under which no screen is registered. */
export function NotBuiltScreen() {
  return (
    <ScreenFrame>
      <View style={styles.content}>
        <Icon name="NoData" size={120} />
        <Text size="title" weight="medium" align="center">
          {t('NotBuilt.title')}
        </Text>
        <Text color={ink.soft} align="center">
          {t('NotBuilt.message')}
        </Text>
      </View>
    </ScreenFrame>
  );
}

/**
 * paddingBottom overrides padding at the lower edge alone, so the content is centred in the space
 * above those 120 units.
 */
const styles = StyleSheet.create({
  content: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    padding: space.xl,
    paddingBottom: 120,
  },
});
