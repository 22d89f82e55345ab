import { useNavigation, useRoute, type ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useLayoutEffect, useState, type ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Platform,
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { opensAsCard, titleOf } from '@/services/navigation/titles';
import { useTheme } from '@/store';
import { surface } from './foundation';
import { HeaderBackButton, HeaderTint } from './HeaderButton';
import { HeaderTitle, ICON_BUTTON } from './HeaderTitle';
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

const headerHeight = Platform.OS === 'ios' ? 44 : 56;

function FullScreen({ title, headerTitle, headerLeft, headerRight, style, children }: ScreenFrameProps) {
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();
  const { top } = useSafeAreaInsets();
  // Of the wider of the two buttons. A text may be wider than an icon.
  const [side, setSide] = useState(ICON_BUTTON);
  useLayoutEffect(() => {
    const measure = ({ nativeEvent }: LayoutChangeEvent) =>
      setSide((known) => Math.max(known, Math.ceil(nativeEvent.layout.width)));
    navigation.setOptions({
      title,
      headerTitle: () => <HeaderTitle side={side}>{headerTitle || title}</HeaderTitle>,
      headerLeft: () => (
        <View onLayout={measure}>{headerLeft || <HeaderBackButton onPress={navigation.goBack} />}</View>
      ),
      headerRight: headerRight ? () => <View onLayout={measure}>{headerRight}</View> : undefined,
    });
  }, [navigation, title, headerTitle, headerLeft, headerRight, side]);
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
  page: { flex: 1, backgroundColor: surface.page },
  card: { flex: 1 },
});
