import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useMemo } from 'react';
import { AssistantOverlay } from '@/assistant/AssistantOverlay';
import type { MergedTheme } from '@/common/theme';
import { Toast } from '@/components/UIComponent/Toast';
import { HeaderTitle } from '@/components/UIComponent/HeaderTitle';
import { stackScreenNames } from '@/services/navigation/names';
import { opensAsCard, titleOf } from '@/services/navigation/titles';
import { useTheme } from '@/store';
import { AppProviders } from './AppProviders';
import { HomeTabScreen } from './HomeTabScreen';
import { RegisteredScreen } from './RegisteredScreen';
import { CompanyWatermark } from './watermark/WatermarkOverlay';

const Stack = createNativeStackNavigator();

function headerOptions({ navigation }: MergedTheme): NativeStackNavigationOptions {
  return {
    headerStyle: { backgroundColor: navigation.background },
    headerTintColor: navigation.tint,
    headerTitle: ({ children }) => <HeaderTitle>{children}</HeaderTitle>,
    headerTitleAlign: 'center',
    headerBackButtonDisplayMode: 'minimal',
    // Its jump over several screens would pass the guard of one with unsaved input.
    headerBackButtonMenuEnabled: false,
    headerShadowVisible: false,
  };
}

/** A card draws its own header and slides in by itself, over the screen that stays visible beneath. */
const cardOptions: NativeStackNavigationOptions = {
  // An uncontained modal would stand above the watermark on iOS.
  presentation: 'containedTransparentModal',
  animation: 'fade',
  headerShown: false,
  contentStyle: { backgroundColor: 'transparent' },
};

export function AppNavigator() {
  const theme = useTheme();
  // Options that are no longer the same, member by member, draw the frame of every open screen again.
  const header = useMemo(() => headerOptions(theme), [theme]);
  return (
    <AppProviders>
      <AssistantOverlay veil={<CompanyWatermark />}>
        <Stack.Navigator
          screenOptions={({ route }) => ({
            ...header,
            title: titleOf(route),
            ...(opensAsCard(route) && cardOptions),
          })}
        >
          {stackScreenNames.map((name) => (
            <Stack.Screen key={name} name={name} component={name === 'MainTab' ? HomeTabScreen : RegisteredScreen} />
          ))}
        </Stack.Navigator>
      </AssistantOverlay>
      <Toast />
    </AppProviders>
  );
}
