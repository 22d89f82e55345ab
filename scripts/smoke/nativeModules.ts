/** Stand-ins for the native modules. One that is not listed here does not exist. */
import type { HudKind } from '@contract/host';
import { measuring } from './NativeTree';
import { lenient, WINDOW } from './standIns';

interface Surroundings {
  fail(error: unknown): void;
  emit(name: string, payload: unknown): void;
  showHud(kind: HudKind): void;
}

type Callback = (...values: unknown[]) => void;
type Pair = [string, string];

/**
 * The members are spread last, so one named getConstants would replace the getter. Methods given
 * in neither place do nothing, thanks to lenient.
 */
const withConstants = (values: object, members = {}) => lenient({ getConstants: () => values, ...members });

function networking({ fail, emit }: Surroundings) {
  // Answers one request with real network traffic. The three events share the request's id, by
  // which the client can match them, and go out in the order response, data, completion.
  async function request(method: string, url: string, id: number, headers: Pair[], body: { string?: string }) {
    const response = await fetch(url, { method, headers, body: body.string });
    // A status outside 200 to 299 throws before the first event, so the client hears nothing of it
    // and the error goes to fail instead.
    if (!response.ok) throw new Error(`${response.status} for ${method} ${url}`);
    emit('didReceiveNetworkResponse', [id, response.status, Object.fromEntries(response.headers), url]);
    emit('didReceiveNetworkData', [id, await response.text()]);
    emit('didCompleteNetworkResponse', [id, null]);
  }
  // The caller gets a promise that does not reject because of the request: the catch hands a
  // failed fetch or a bad status to fail.
  return lenient({ sendRequest: (...call: Parameters<typeof request>) => request(...call).catch(fail) });
}

function storage() {
  // The map lives as long as the module object, so each call of nativeModules starts with an empty
  // storage.
  const stored = new Map<string, string>();
  return {
    // The answer holds one pair for each key, in the order asked; a key that was not stored comes
    // back with null.
    legacy_multiGet: async (keys: string[]) => keys.map((key) => [key, stored.get(key) ?? null]),
    legacy_multiSet: async (pairs: Pair[]) => pairs.forEach(([key, value]) => stored.set(key, value)),
    legacy_multiRemove: async (keys: string[]) => keys.forEach((key) => stored.delete(key)),
  };
}

function keychain() {
  type Options = { service: string };
  const secrets = new Map<string, object>();
  return withConstants(
    {},
    {
      setGenericPasswordForOptions: async ({ service }: Options, username: string, password: string) =>
        secrets.set(service, { username, password }),
      // An unknown service gives false, not undefined, so the client can tell "no entry" from a
      // stored pair.
      getGenericPasswordForOptions: async ({ service }: Options) => secrets.get(service) ?? false,
      resetGenericPasswordForOptions: async ({ service }: Options) => secrets.delete(service),
    },
  );
}

export function nativeModules(surroundings: Surroundings): Record<string, unknown> {
  const { fail, showHud } = surroundings;
  const screen = { ...WINDOW, scale: 2, fontScale: 1 };
  return {
    // React Native's own
    PlatformConstants: withConstants({ Version: 35, reactNativeVersion: { major: 0, minor: 86, patch: 0 } }),
    DeviceInfo: withConstants({ Dimensions: { window: screen, screen } }),
    SourceCode: withConstants({ scriptURL: 'assets://index.android.bundle' }),
    AppState: withConstants({ initialAppState: 'active' }),
    StatusBarManager: withConstants({ HEIGHT: 24 }),
    DialogManagerAndroid: withConstants(
      {},
      { showAlert: (alert: object) => fail(`An alert: ${JSON.stringify(alert)}`) },
    ),
    ExceptionsManager: lenient({ reportException: ({ message }: Error) => fail(message) }),
    NativeReactNativeFeatureFlagsCxx: lenient(),
    AccessibilityInfo: lenient(),
    NativeMicrotasksCxx: { queueMicrotask },
    NativeDOMCxx: lenient(measuring),
    Networking: networking(surroundings),
    NativeAnimatedModule: lenient({
      // The animation ends without running a frame. Calling done through setImmediate lets
      // startAnimatingNode return first, as it would with a callback from a native thread.
      startAnimatingNode: (_id: number, _tag: number, _config: object, done: Callback) =>
        setImmediate(() => done({ finished: true })),
    }),
    ImageLoader: lenient(),

    // The libraries'
    RNAsyncStorage: storage(),
    RNKeychainManager: keychain(),
    RNCClipboard: lenient(),
    RNCWebViewModule: lenient(),
    RNGestureHandlerModule: lenient(),

    // The host's
    ReactActionHandler: lenient({
      // An error HUD counts as a failure and carries its text into the message; the other kinds
      // are only passed on.
      handleHUD: (kind: HudKind, text: string) => (kind === 'error' ? fail(`The host shows: ${text}`) : showHud(kind)),
      getUserDefault: (_key: string, done: Callback) => setImmediate(() => done(null, null)),
    }),
    ReactNativeEventEmitter: lenient(),
    FileSystemAndroid: { EXTERNAL_FILES_DIR: '/files' },
  };
}
