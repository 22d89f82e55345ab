import { useEffect, useState, type ReactNode } from 'react';
import {
  Animated,
  Easing,
  KeyboardAvoidingView,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/i18n';
import { radius, surface } from '../foundation';
import { TopLayer } from './TopLayer';

const slideMs = 200;
/** What a sheet always leaves free of the screen beneath it. */
const sheetTopMargin = 100;

/** Runs from 0 (away) to 1 (in place) and back; `present` holds until the way back is done. */
function useSlide(open: boolean) {
  const [progress] = useState(() => new Animated.Value(0));
  const [present, setPresent] = useState(open);
  if (open && !present) setPresent(true);
  useEffect(() => {
    const slide = Animated.timing(progress, {
      toValue: open ? 1 : 0,
      duration: slideMs,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: true,
    });
    slide.start(({ finished }) => finished && setPresent(open));
    return () => slide.stop();
  }, [open, progress]);
  return { progress, present };
}

interface SlidingPanelProps {
  progress: Animated.Value;
  onClose: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A panel at the bottom edge over a dimmed screen, as far in as `progress` says. */
function SlidingPanel({ progress, onClose, style, children }: SlidingPanelProps) {
  const { height } = useWindowDimensions();
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [0.8 * height, 0], extrapolate: 'clamp' });
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.frame}>
      <Animated.View style={[styles.scrim, { opacity: progress }]}>
        <Pressable
          role="button"
          accessibilityLabel={t('button.cancel')}
          onPress={onClose}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
      <Animated.View style={[styles.panel, style, { transform: [{ translateY }] }]}>{children}</Animated.View>
    </KeyboardAvoidingView>
  );
}

/** A panel that slides in as it mounts: the frame of a screen that is opened as a card. */
export function EnteringPanel(props: Omit<SlidingPanelProps, 'progress'>) {
  return <SlidingPanel {...props} progress={useSlide(true).progress} />;
}

export interface SheetProps extends Omit<SlidingPanelProps, 'progress'> {
  open: boolean;
}

/**
 * The one bottom sheet: as high as its content, above everything else. A tap beside it and the back key ask
 * `onClose`; the owner closes it. The content stays drawn while it slides out, and takes no more touches.
 */
export function Sheet({ open, onClose, style, children }: SheetProps) {
  const { progress, present } = useSlide(open);
  const { bottom } = useSafeAreaInsets();
  if (!present) return null;
  // The second half of a double tap on a choice falls through to the dimmed screen, and must not count as "cancel".
  const askToClose = () => {
    if (open) onClose();
  };
  return (
    <TopLayer onRequestClose={askToClose}>
      <SlidingPanel
        progress={progress}
        onClose={askToClose}
        style={[{ paddingBottom: bottom, pointerEvents: open ? 'auto' : 'none' }, style]}
      >
        {children}
      </SlidingPanel>
    </TopLayer>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, justifyContent: 'flex-end', overflow: 'hidden' },
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: surface.scrim },
  panel: {
    flexShrink: 1,
    marginTop: sheetTopMargin,
    overflow: 'hidden',
    backgroundColor: surface.card,
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
  },
});
