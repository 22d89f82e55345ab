/*
 * Nests the app-wide services around the children, with the safe area outermost and the modals
 * innermost. The order matters because a provider can only use the contexts of those around it:
 * ModalProvider may rely on navigation, while CalendarProvider may not.
 */
import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { useMemo, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { CalendarProvider } from '@/components/UIComponent/calendar/CalendarProvider';
import { surface } from '@/components/UIComponent/foundation';
import { ModalProvider } from '@/components/UIComponent/sheets/ModalProvider';
import { useTheme } from '@/store';

/** The services that every screen relies on. */
export function AppProviders({ children }: { children: ReactNode }) {
  const primary = useTheme().navigation.background;
  // The container passes this object on by context, so it keeps its identity until primary
  // changes; a new one for each render would make its consumers draw again.
  const navigationTheme = useMemo(
    () => ({ ...DefaultTheme, colors: { ...DefaultTheme.colors, primary, background: surface.page } }),
    [primary],
  );
  return (
    <SafeAreaProvider>
      <GestureHandlerRootView style={styles.fill}>
        <CalendarProvider>
          <NavigationContainer theme={navigationTheme} documentTitle={{ enabled: false }}>
            <ModalProvider>{children}</ModalProvider>
          </NavigationContainer>
        </CalendarProvider>
      </GestureHandlerRootView>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
