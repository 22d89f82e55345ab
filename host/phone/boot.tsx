/*
 * Prepares the page from the settings, then draws the client and draws it again whenever
 * `reopenings` notifies. Language, text scale, colours, font and the stored flag are set before
 * the first client is drawn. The overlay has a React root of its own, so it outlives the client's
 * root, which each opening unmounts and replaces.
 */
import type { ReactNode } from 'react';
import { createRoot, type Root } from 'react-dom/client';
import AsyncStorage from '@react-native-async-storage/async-storage';
import type { LaunchProps } from '@contract/host';
import { getMergedTheme } from '@/common/theme';
import { pressBack } from '../native/backKey';
import { calls } from '../native/calls';
import { emit } from '../native/events';
import { setKeyboard } from '../native/keyboard';
import { geolocation } from '../native/location';
import { THEMES } from '../settings';
import { layers } from '../ui/layers';
import { hud, toast } from '../ui/notices';
import { Overlay } from '../ui/Overlay';
import { messageOf } from '../ui/useTask';
import { changeWhereabouts } from '../whereabouts';
import { loadFont } from './font';
import { reopen, reopenings, settings, signIn } from './session';
import { SignedOut } from './SignedOut';
import '../ui/host.css';

async function firstScreen(open: (launch: LaunchProps) => ReactNode | Promise<ReactNode>): Promise<ReactNode> {
  if (!settings.user) return <SignedOut />;
  // The failure handler is the second argument of `then`, so it covers a failed sign-in only; an
  // error thrown by `open` passes through to the caller.
  return signIn().then(open, (failure) => <SignedOut failure={messageOf(failure)} />);
}

/** Switches the phone on: signs in, draws what `open` makes of the launch properties, and the host above it. */
export async function boot(open: (launch: LaunchProps) => ReactNode | Promise<ReactNode>): Promise<void> {
  const page = document.documentElement;
  // Turns a setting such as `zh_CN` into the tag `zh-CN`, which `navigator.language` reports below
  // as well.
  page.lang = settings.lang.replace('_', '-');
  page.dataset['platform'] = settings.platform;
  page.style.setProperty('--text-scale', String(Number(settings.textSize) / 100));
  page.style.setProperty('--accent', getMergedTheme(THEMES[settings.theme]).theme.primary);
  Object.defineProperties(navigator, { geolocation: { value: geolocation }, language: { value: page.lang } });
  await loadFont();
  await AsyncStorage.setItem('pelpel_bridge_flag', settings.bridge === 'on' ? 'Y' : 'N');

  createRoot(document.body.appendChild(document.createElement('div'))).render(<Overlay />);
  let root: Root | undefined;
  async function openClient() {
    // The handle stays undefined until the new client has been rendered, so its presence tells
    // that the client is there.
    window.phone = undefined;
    root?.unmount();
    for (const shown of [hud, toast]) shown.set(undefined);
    layers.set([]);
    calls.length = 0;
    const own = (root = createRoot(document.getElementById('root')!));
    const screen = await firstScreen(open);
    // Another opening may have begun during the await. It has then replaced `root` and unmounted
    // this one, so the late screen is dropped.
    if (own !== root) return;
    own.render(screen);
    window.phone = { emit, pressBack, setKeyboard, changeWhereabouts, reopen, calls };
  }
  reopenings.subscribe(() => {
    void openClient();
    // The panel beside the phone follows the frame's address.
    window.frameElement?.dispatchEvent(new Event('load'));
  });
  await openClient();
}
