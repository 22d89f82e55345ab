import { Alert } from 'react-native';
import { onOpening } from '@/common/opening';
import { t } from '@/i18n';

/** An alert with one button. Tapping outside closes it without running `onPress`. */
export function _HandleError_(title: string, message = '', buttonText?: string, onPress?: () => void): void {
  const button = { text: buttonText || t('button.cancel'), style: 'cancel' as const, onPress: () => onPress?.() };
  Alert.alert(title, message, [button], { cancelable: true });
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
