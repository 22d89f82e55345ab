import { BackHandler } from 'react-native-web';
import { layers } from '../ui/layers';
import { hud } from '../ui/notices';
import { noteCall } from './calls';
import { Keyboard, setKeyboard } from './keyboard';

type Handler = () => boolean | null | undefined;

/** The latest first. */
let handlers: Handler[] = [];

// The browser's own object is filled in, so that the navigator and the client stand in one queue.
Object.assign(BackHandler, {
  addEventListener(_event: string, handler: Handler) {
    handlers = [handler, ...handlers];
    return { remove: () => void (handlers = handlers.filter((other) => other !== handler)) };
  },
  exitApp: () => noteCall('exitApp', []),
});

export { BackHandler };

/** The key goes to whatever is on top: a layer of the host, the keyboard, a modal, then the client's handlers. */
export function pressBack(): void {
  const layer = layers.get().at(-1);
  if (layer) return layer.dismiss();
  if (Keyboard.isVisible()) return setKeyboard(false);
  if (hud.get()?.kind === 'loading') return;
  if (document.querySelector('#root ~ div [aria-modal]')) {
    document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  } else if (!handlers.some((handler) => handler())) {
    BackHandler.exitApp();
  }
}
