/** The system's alerts. On Android a new one closes the open one, so where two must be read, await the first. */
import { Alert, AppState, Platform, type AlertButton } from 'react-native';
import { onOpening, withinOpening } from '@/common/opening';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';

interface Choice<Answer> {
  text: string;
  style?: AlertButton['style'];
  answer: Answer;
}

export interface Notice {
  title: string;
  message?: string;
  /** "Confirm" unless given. */
  buttonText?: string;
  /** Whether a tap outside closes the alert; it does unless this is false. */
  cancelable?: boolean;
}

/** What the alerts say that are up. A phone may end an alert unheard while another app is in front. */
const up = new Set<string>();
const forget = () => up.clear();
onOpening(forget);
AppState.addEventListener('change', forget);

/** On Android, the second half of a double tap may fall beside the alert that the first has opened, and closes it. */
const DOUBLE_TAP_MS = 300;

/**
 * Resolves with nothing after a tap outside, and at once for a text that is up already: a lost line fails all requests
 * of a screen, and a double tap asks twice.
 */
export async function choose<Answer>(
  { title, message = '', cancelable = true }: Omit<Notice, 'buttonText'>,
  choices: readonly Choice<Answer>[],
): Promise<Answer | undefined> {
  const text = title || message;
  if (up.has(text)) return undefined;
  up.add(text);
  const answered = new Promise<Answer | undefined>((resolve) => {
    const buttons = choices.map(({ answer, ...button }) => ({ ...button, onPress: () => resolve(answer) }));
    // Android cuts a title after its second line.
    const words = Platform.OS === 'android' && !message ? (['', title] as const) : ([title, message] as const);
    const show = (onDismiss: () => void) => Alert.alert(...words, buttons, { cancelable, onDismiss });
    const close = () => resolve(undefined);
    const shownAt = Date.now();
    show(() => (Date.now() - shownAt < DOUBLE_TAP_MS ? show(close) : close()));
  });
  return withinOpening(answered.finally(() => up.delete(text)));
}

/** Tells the user something. Resolves when the alert is gone: true if its button was pressed. */
export async function notice({ buttonText = t('button.confirm'), ...words }: Notice): Promise<boolean> {
  return (await choose(words, [{ text: buttonText, style: 'cancel', answer: true }])) === true;
}

/** An alert with one button. Tapping outside closes it without running `onPress`. */
export function _HandleError_(title: string, message = '', buttonText?: string, onPress?: () => void): void {
  notice({ title, message, buttonText: buttonText || t('button.cancel') }).then(
    (pressed) => pressed && onPress?.(),
    ignoreFailure,
  );
}

export interface Question extends Omit<Notice, 'buttonText'> {
  confirmText?: string;
  cancelText?: string;
  /** Marks the confirming button as one that destroys something. */
  destructive?: boolean;
}

/** Asks a two-button question. Anything but the confirming button means no. */
export async function confirm({ confirmText, cancelText, destructive, ...words }: Question): Promise<boolean> {
  const answer = await choose(words, [
    { text: cancelText ?? t('button.cancel'), style: 'cancel', answer: false },
    { text: confirmText ?? t('button.confirm'), style: destructive ? 'destructive' : 'default', answer: true },
  ]);
  return answer === true;
}

export function agreesToLoseChanges(): Promise<boolean> {
  return confirm({ title: t('MSG.ConfirmToReturn'), message: t('MSG.AllUnsavedChangesWillLost') });
}
