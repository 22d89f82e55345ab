import { Alert } from 'react-native';
import { onOpening } from '@/common/opening';
import { t } from '@/i18n';

/** Alerts that say the same within this time have one cause: a lost line fails all requests of a screen at once. */
const TOGETHER_MS = 2000;

let inSight: { text: string; since: number; onPress?: () => void } | undefined;
onOpening(() => (inSight = undefined));

/**
 * An alert with one button. Tapping outside closes it without running `onPress`. What is in sight already isn't said
 * again.
 */
export function _HandleError_(title: string, message = '', buttonText?: string, onPress?: () => void): void {
  const text = JSON.stringify([title, message, buttonText]);
  if (inSight?.text === text && Date.now() - inSight.since < TOGETHER_MS) {
    inSight.onPress ??= onPress;
    return;
  }
  const alert = (inSight = { text, since: Date.now(), onPress });
  function close() {
    if (inSight === alert) inSight = undefined;
  }
  function press() {
    close();
    alert.onPress?.();
  }
  const button = { text: buttonText || t('button.cancel'), style: 'cancel' as const, onPress: press };
  Alert.alert(title, message, [button], { cancelable: true, onDismiss: close });
}

export interface Notice {
  title: string;
  message?: string;
  /** "Confirm" unless given. */
  buttonText?: string;
  /** Whether a tap outside closes the alert; it does unless this is false. */
  cancelable?: boolean;
}

/** Tells the user something. Resolves when the alert is gone: true if its button was pressed. */
export function notice({ title, message = '', buttonText, cancelable = true }: Notice): Promise<boolean> {
  return new Promise((resolve) => {
    const button = { text: buttonText ?? t('button.confirm'), onPress: () => resolve(true) };
    Alert.alert(title, message, [button], { cancelable, onDismiss: () => resolve(false) });
  });
}

export interface Question extends Omit<Notice, 'buttonText'> {
  confirmText?: string;
  cancelText?: string;
  /** Marks the confirming button as one that destroys something. */
  destructive?: boolean;
}

const openQuestions = new Set<string>();
onOpening(() => openQuestions.clear());

/**
 * Asks a two-button question. Anything but the confirming button means no. So does asking what is being asked
 * already: a double tap must not get its way twice.
 */
export async function confirm(question: Question): Promise<boolean> {
  const key = JSON.stringify(question);
  if (openQuestions.has(key)) return false;
  openQuestions.add(key);
  try {
    return await ask(question);
  } finally {
    openQuestions.delete(key);
  }
}

function ask(question: Question): Promise<boolean> {
  const { title, message = '', confirmText, cancelText, destructive, cancelable = true } = question;
  return new Promise((resolve) => {
    Alert.alert(
      title,
      message,
      [
        { text: cancelText ?? t('button.cancel'), style: 'cancel', onPress: () => resolve(false) },
        {
          text: confirmText ?? t('button.confirm'),
          style: destructive ? 'destructive' : 'default',
          onPress: () => resolve(true),
        },
      ],
      { cancelable, onDismiss: () => resolve(false) },
    );
  });
}

export function agreesToLoseChanges(): Promise<boolean> {
  return confirm({ title: t('MSG.ConfirmToReturn'), message: t('MSG.AllUnsavedChangesWillLost') });
}
