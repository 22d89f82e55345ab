/*
 * Shows an alert as a layer of the host's page. The platform setting decides how many buttons it
 * keeps and whether it can go away without one being pressed: that takes Android and a truthy
 * `cancelable`, and `onDismiss` is then told after the close.
 */
import type { AlertButton, AlertOptions } from 'react-native';
import { settings } from '../phone/session';
import { layers, present } from '../ui/layers';
import { say } from '../ui/say';

const ANDROID_BUTTONS = 3;
const NAME = 'alert';

function alert(title: string, message?: string, given?: AlertButton[], options?: AlertOptions): void {
  const isAndroid = settings.platform === 'android';
  // An empty list counts as none and gets the single OK button. Of four buttons Android keeps the
  // first three; elsewhere `slice(0, undefined)` keeps them all.
  const buttons = given?.length ? given.slice(0, isAndroid ? ANDROID_BUTTONS : undefined) : [{ text: say('OK', '好') }];

  function dismiss(close: () => void) {
    if (!isAndroid || !options?.cancelable) return;
    close();
    options.onDismiss?.();
  }

  // Android has room for one.
  if (isAndroid) for (const layer of layers.get()) if (layer.name === NAME) layer.dismiss();
  present(
    (close) => (
      <section className="alert" role="alertdialog" aria-label={title} data-testid="host.alert">
        <div>
          {title && <h2>{title}</h2>}
          {message && <p>{message}</p>}
        </div>
        <footer>
          {buttons.map(({ text, style, onPress }: AlertButton, index) => (
            <button
              key={index}
              className={style}
              onClick={() => {
                // Closed first, so that an alert opened by `onPress` comes after this one.
                close();
                onPress?.();
              }}
            >
              {text}
            </button>
          ))}
        </footer>
      </section>
    ),
    dismiss,
    NAME,
  );
}

export const Alert = { alert };
