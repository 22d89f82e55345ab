/*
 * Draws the bottom tabs of the home page and keeps the header of the surrounding stack in step
 * with them. The focused tab's name comes from the stack's state, the helpers in homeHeader turn
 * it into a title and buttons, and a layout effect sets these as options of the stack's screen.
 * Each tab renders RegisteredScreen, which chooses its content by route name, so a tab's name is
 * also the key of its screen.
 */
import { createBottomTabNavigator, type BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import {
  getFocusedRouteNameFromRoute,
  useNavigation,
  useNavigationState,
  type ParamListBase,
} from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Colors } from '@/common/theme';
import { font, Icon, ink, radius } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { screenReader } from '@/services/host/screenReader';
import { useTheme } from '@/store';
import { getHomeHeaderLeft, getHomeHeaderRight, getHomeHeaderTitle, useAuthCompanyFlag } from './homeHeader';
import { RegisteredScreen } from './RegisteredScreen';

const Tabs = createBottomTabNavigator();
/**
 * Excludes the bottom inset, which is added where the bar is styled: an inset of 34 gives a bar of
 * 88.
 */
const tabBarHeight = 54;

function tab(
  title: string,
  id: string,
  tabBarIcon: BottomTabNavigationOptions['tabBarIcon'],
): BottomTabNavigationOptions {
  // With a screen reader on, the button is labelled with its readable title; otherwise the label
  // equals the test ID, for example HOME.New.
  const label = screenReader.isOn() ? title : id;
  return { tabBarLabel: title, tabBarButtonTestID: id, tabBarAccessibilityLabel: label, tabBarIcon };
}

/** The three tabs. They share the stack's header, which follows the focused one. */
export function HomeTabScreen() {
  // Here the hook gives the navigation of the stack, since Tabs is only rendered further down.
  // That is why setOptions reaches the shared header.
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();
  // Read from the stack's state: a screen's own route stays the same object when a tab inside it changes.
  const focusedTab =
    useNavigationState(({ routes: [mainTab] }) => mainTab && getFocusedRouteNameFromRoute(mainTab)) ?? 'HomeMain';
  const { theme } = useTheme();
  const AuthCompanyFlag = useAuthCompanyFlag();
  const { bottom } = useSafeAreaInsets();
  // The returned value isn't needed. The subscription draws this screen again when the reader is
  // switched on or off, so that tab() asks isOn anew.
  useSyncExternalStore(screenReader.subscribe, screenReader.isOn);

  // Runs before the frame is painted, so that the old header isn't seen above a newly focused tab.
  // The company flag is a dependency because it loads later and may add the left button.
  useLayoutEffect(() => {
    navigation.setOptions({
      title: getHomeHeaderTitle(focusedTab),
      headerLeft: () => getHomeHeaderLeft(focusedTab, AuthCompanyFlag),
      headerRight: () => getHomeHeaderRight(focusedTab),
    });
  }, [navigation, focusedTab, AuthCompanyFlag]);

  return (
    <Tabs.Navigator
      screenOptions={{
        headerShown: false,
        tabBarActiveTintColor: theme.primary,
        tabBarInactiveTintColor: ink.muted,
        tabBarAllowFontScaling: false,
        tabBarLabelStyle: font.caption,
        tabBarStyle: { height: tabBarHeight + bottom },
      }}
    >
      <Tabs.Screen name="HomeMain" component={RegisteredScreen} options={tab(t('Home.Home'), 'HOME.Home', homeIcon)} />
      <Tabs.Screen
        name="HeaderTypePicker"
        component={RegisteredScreen}
        options={tab(t('button.new'), 'HOME.New', newIcon)}
      />
      <Tabs.Screen
        name="AboutMe"
        component={RegisteredScreen}
        options={tab(t('Home.AboutMe'), 'HOME.AboutMe', meIcon)}
      />
    </Tabs.Navigator>
  );
}

type TabIcon = BottomTabNavigationOptions['tabBarIcon'];
const homeIcon: TabIcon = ({ color, size }) => <Icon name="HomePageIcon" color={color} size={size} />;
const meIcon: TabIcon = ({ color, size }) => <Icon name="AboutMeIcon" color={color} size={size} />;
/**
 * Ignores the colour and size that the navigator offers, so the button looks the same whether or
 * not its tab is focused.
 */
const newIcon: TabIcon = () => <NewButton />;

function NewButton() {
  const { theme } = useTheme();
  return (
    <View style={[styles.newButton, { backgroundColor: theme.primary }]}>
      <View style={[styles.plusBar, styles.across]} />
      <View style={[styles.plusBar, styles.upright]} />
    </View>
  );
}

/**
 * Both bars of the plus are centred by their offsets: 20.5 + 3 + 20.5 fills the 44 of the button,
 * and 13.2 at either end leaves a bar 17.6 long. A new button size means new offsets.
 */
const styles = StyleSheet.create({
  newButton: { width: 44, height: 44, marginBottom: 28, flexShrink: 0, borderRadius: radius.round },
  plusBar: { position: 'absolute', borderRadius: radius.round, backgroundColor: Colors.DefaultSystemBackground },
  across: { height: 3, left: 13.2, right: 13.2, top: 20.5 },
  upright: { width: 3, top: 13.2, bottom: 13.2, left: 20.5 },
});
