import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { Animated, Easing, Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { surface } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { PageArea } from './PageArea';
import type { ChatSheetProps } from './useChatSheet';

const SLIDE_MS = 220;

interface ChatLayerProps extends Pick<ChatSheetProps, 'onOpened' | 'onClosed'> {
  visible: boolean;
  /** Another layer lies above it. */
  covered?: boolean;
  height: number;
  style?: StyleProp<ViewStyle>;
  header?: ReactNode;
  pageStyle?: StyleProp<ViewStyle>;
  /** The page. */
  children: ReactNode;
}

/** Runs from 0 (away) to 1 (in place) and back, and tells when the sheet comes into sight and goes out of it. */
function useSlide({ visible, onOpened, onClosed }: ChatLayerProps) {
  const [progress] = useState(() => new Animated.Value(0));
  const [inSight, setInSight] = useState(visible);
  if (visible && !inSight) setInSight(true);

  useEffect(() => {
    // The keyboard belonged to whatever is now going out of sight.
    Keyboard.dismiss();
    const toValue = visible ? 1 : 0;
    const slide = Animated.timing(progress, {
      toValue,
      duration: SLIDE_MS,
      easing: Easing.ease,
      useNativeDriver: true,
    });
    slide.start(({ finished }) => finished && setInSight(visible));
    return () => slide.stop();
  }, [visible, progress]);

  const report = useEffectEvent((opened: boolean) => (opened ? onOpened() : onClosed()));
  useEffect(() => {
    if (!inSight) return undefined;
    report(true);
    return () => report(false);
  }, [inSight]);
  return { progress, inSight };
}

/** A sheet over all screens. Unlike the kit's, it keeps its content while it is away. */
export function ChatLayer(props: ChatLayerProps) {
  const { visible, covered = false, height, style, header, pageStyle, children } = props;
  const { progress, inSight } = useSlide(props);
  const { bottom } = useSafeAreaInsets();
  // Placed from the top: Android's keyboard shortens the layer, and must not push the sheet up.
  const top = useWindowDimensions().height - height;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [height + bottom, 0] });
  const opacity = progress.interpolate({ inputRange: [0, 1], outputRange: [0, 0.45] });
  return (
    <View
      role="dialog"
      aria-label={t('Assistant.open')}
      aria-modal={visible}
      aria-hidden={!visible || covered}
      style={[styles.layer, !visible && styles.untouchable, !inSight && styles.unseen]}
    >
      <Animated.View style={[styles.backdrop, { opacity }]} />
      <Animated.View style={[styles.sheet, { top, height, transform: [{ translateY }] }, style]}>
        {header}
        <PageArea style={pageStyle}>{children}</PageArea>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  untouchable: { pointerEvents: 'none' },
  unseen: { opacity: 0 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
  sheet: { position: 'absolute', left: 0, right: 0, overflow: 'hidden', backgroundColor: surface.card },
});
