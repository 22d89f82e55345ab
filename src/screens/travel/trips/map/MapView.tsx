/*
 * Gives the map screens their shared pieces: a web view with preset options, covers for a map that
 * is loading or has failed, and a distance badge. The covers and the badge are positioned
 * absolutely, so they belong after the map within the same parent.
 */
import { StyleSheet, View } from 'react-native';
import { ink, radius, space, Spinner, surface, Text } from '@/components/UIComponent/foundation';
import { RetryButton } from '@/components/UIComponent/Loaded';
import { WebView } from '@/components/UIComponent/web/WebView';
import type { WebViewProps } from '@/components/UIComponent/web/webViewTypes';
import { t, translations } from '@/i18n';
import { useTheme } from '@/store';

/** A web view as the map service's pages need it. */
export function MapView(props: WebViewProps) {
  // The props are spread last, so a caller can replace each of these presets.
  return <WebView javaScriptEnabled domStorageEnabled originWhitelist={['*']} mixedContentMode="always" {...props} />;
}

/** Covers a map that isn't there yet. */
export function MapSpinner({ text }: { text?: string }) {
  return (
    <View style={styles.cover}>
      <Spinner color={useTheme().theme.primary} />
      {text && <Text color={ink.soft}>{text}</Text>}
    </View>
  );
}

/** Covers a map that could not be loaded. */
export function MapFailure({ text, onRetry }: { text: string; onRetry?: () => unknown }) {
  return (
    <View style={styles.cover}>
      <Text role="alert" color={ink.soft} align="center">
        {text}
      </Text>
      {onRetry && <RetryButton onPress={onRetry} />}
    </View>
  );
}

/** Lies over the lower left corner of a map. */
export function DistanceBadge({ distance }: { distance: string }) {
  // The distance is finished text with its unit, such as 12km, and goes into the translated text
  // as it stands.
  return (
    <View style={styles.badge}>
      <Text size="caption" color={ink.inverse}>
        {translations.formatString(t('CheckInMap.referenceDistance'), distance)}
      </Text>
    </View>
  );
}

/**
 * With pointerEvents set to none, touches on the badge reach the map beneath. The covers do take
 * touches, which the retry button needs.
 */
const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    padding: space.lg,
    backgroundColor: surface.inset,
  },
  badge: {
    position: 'absolute',
    left: space.sm,
    bottom: space.sm,
    paddingVertical: space.xs,
    paddingHorizontal: space.sm,
    borderRadius: radius.sm,
    backgroundColor: 'rgba(0, 0, 0, 0.65)',
    pointerEvents: 'none',
  },
});
