/*
 * Renders the gallery shell: a bar with page links and a language picker, and below it the chosen
 * page. The store and app providers wrap both. Links and picker start from the same session
 * settings: a link changes only the page in its query, while the picker hands the new language to
 * restart.
 */
import type { ComponentType } from 'react';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { ScrollView } from 'react-native';
import { Provider } from 'react-redux';
import { AppProviders } from '@/app/AppProviders';
import { store } from '@/store';
import { restart, settings } from '../phone/session';
import { LANGUAGES, queryOf } from '../settings';

const Stack = createNativeStackNavigator();

interface Props {
  names: string[];
  shown?: string;
  Page?: ComponentType;
}

function Contents({ names, shown }: Props) {
  return (
    <nav className="gallery">
      {names.map((name) => (
        <a key={name} href={queryOf({ ...settings, page: name })} aria-current={name === shown}>
          {name}
        </a>
      ))}
      <select aria-label="Language" value={settings.lang} onChange={(event) => restart({ lang: event.target.value })}>
        {Object.keys(LANGUAGES).map((lang) => (
          <option key={lang}>{lang}</option>
        ))}
      </select>
    </nav>
  );
}

/** A page stands in a screen of its own, because components may ask the navigator whether they have the focus. */
export function Gallery(props: Props) {
  // Page is undefined when the name in the URL matches no page file. The bar still renders then,
  // with an empty scroll view below it.
  const { Page } = props;
  return (
    <Provider store={store}>
      <AppProviders>
        <Contents {...props} />
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Gallery">
            {() => <ScrollView keyboardShouldPersistTaps="handled">{Page && <Page />}</ScrollView>}
          </Stack.Screen>
        </Stack.Navigator>
      </AppProviders>
    </Provider>
  );
}
