/*
 * Turns a route into its screen: the route's name is looked up in one table merged from all areas,
 * and the component found there gets the name, the parameters and setParams as plain props.
 * Screens therefore needn't read the route themselves. QuietWhileCovered lies outside
 * ScreenBoundary, so the failure notice is held quiet in the same way as the screen.
 */
import { useNavigation, useRoute, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { approvalScreens } from '@/screens/approval/screens';
import { claimScreens } from '@/screens/claim/screens';
import { documentScreens } from '@/screens/document/screens';
import { expenseScreens } from '@/screens/expense/screens';
import { homeScreens } from '@/screens/home/screens';
import { meScreens } from '@/screens/me/screens';
import { pickerScreens } from '@/screens/picker/screens';
import { travelScreens } from '@/screens/travel/screens';
import type { Screens } from '@/services/navigation';
import { QuietWhileCovered } from './QuietWhileCovered';
import { ScreenBoundary } from './ScreenBoundary';

interface AnyScreenProps {
  name: string;
  params: object;
  setParams(params: object): void;
}

/**
 * On a duplicate name the area spread later wins, without any warning at run time.
 */
const screens: Screens = {
  ...homeScreens,
  ...claimScreens,
  ...pickerScreens,
  ...approvalScreens,
  ...expenseScreens,
  ...documentScreens,
  ...travelScreens,
  ...meScreens,
};

/**
 * One shared object for routes without parameters. A literal in the default would be a new object
 * for each render and would upset memos and effects that depend on params.
 */
const noParams = {};

/** Draws the screen that an area has registered under the route's name. */
export function RegisteredScreen() {
  const { name, params = noParams } = useRoute();
  const { setParams } = useNavigation<NavigationProp<ParamListBase>>();
  // The navigator's ways in are typed name by name too, so a route's parameters fit its screen.
  const Screen = screens[name as keyof Screens] as ComponentType<AnyScreenProps>;
  return (
    <QuietWhileCovered>
      <ScreenBoundary>
        <View testID={`Screen_${name}`} style={styles.fill}>
          <Screen name={name} params={params} setParams={setParams} />
        </View>
      </ScreenBoundary>
    </QuietWhileCovered>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
