import { useNavigation, useRoute, type ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useLayoutEffect, type ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { opensAsCard, titleOf } from '@/services/navigation/titles';
import { useTheme } from '@/store';
import { NARROW_WINDOW, space, surface, touchTarget } from './foundation';
import { HeaderBackButton, HeaderTint } from './HeaderButton';
import { HeaderText } from './HeaderText';
import { EnteringPanel } from './sheets/Sheet';
import { SheetHeader } from './sheets/SheetHeader';

export interface ScreenFrameProps {
  /** Replaces the title under which the screen is registered. */
  title?: string;
  /** Drawn in place of the title of a full screen. */
  headerTitle?: ReactNode;
  /** `HeaderButton`s at the right end of the header. */
  headerRight?: ReactNode;
  /** Replaces the back arrow. To act on every way back, the phone's key and gesture too, use `useBackGuard`. */
  headerLeft?: ReactNode;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * The outside of a stack screen: its header and its page. Opened with `ModalFlag`, the same screen is a card that
 * slides up over its opener.
 */
export function ScreenFrame(props: ScreenFrameProps) {
  const route = useRoute();
  const title = props.title ?? titleOf(route);
  return opensAsCard(route) ? <BottomCard {...props} title={title} /> : <FullScreen {...props} title={title} />;
}

/** Stays between the buttons at the ends of the header, which would draw a long title over them. */
function Title({ children }: { children: ReactNode }) {
  const { width } = useWindowDimensions();
  return (
    <View style={{ maxWidth: width - 2 * (touchTarget + space.xs) }}>
      {typeof children === 'string' ? (
        <HeaderText role="heading" aria-level={1} style={[styles.title, width < NARROW_WINDOW && styles.narrowTitle]}>
          {children}
        </HeaderText>
      ) : (
        children
      )}
    </View>
  );
}

const headerHeight = Platform.OS === 'ios' ? 44 : 56;

function FullScreen({ title, headerTitle, headerLeft, headerRight, style, children }: ScreenFrameProps) {
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();
  const { top } = useSafeAreaInsets();
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerTitle: () => <Title>{headerTitle || title}</Title>,
      headerLeft: () => headerLeft || <HeaderBackButton onPress={navigation.goBack} />,
      headerRight: headerRight ? () => headerRight : undefined,
    });
  }, [navigation, title, headerTitle, headerLeft, headerRight]);
  // Android too: drawn edge to edge, its window no longer shrinks for the keyboard. Where it does, nothing is added.
  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={top + headerHeight} style={[styles.page, style]}>
      {children}
    </KeyboardAvoidingView>
  );
}

function BottomCard({ title, headerLeft, headerRight, style, children }: ScreenFrameProps) {
  const navigation = useNavigation();
  const { background, tint } = useTheme().navigation;
  const close = () => navigation.isFocused() && navigation.goBack();
  return (
    <EnteringPanel onClose={close} style={[styles.card, style]}>
      <HeaderTint value={background}>
        <SheetHeader
          title={title}
          color={background}
          backgroundColor={tint}
          onClose={close}
          left={headerLeft}
          right={headerRight}
        />
      </HeaderTint>
      {children}
    </EnteringPanel>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 17, lineHeight: 24, fontWeight: 'bold' },
  narrowTitle: { fontSize: 15 },
  page: { flex: 1, backgroundColor: surface.page },
  card: { flex: 1 },
});
