/**
 * Alerts, one at a time and in order. On Android a new one would close the open one, and one that comes while another
 * app is in front would never be shown.
 */
import { Alert, AppState, PixelRatio, Platform, type AlertButton } from 'react-native';
import { joinTexts } from '@/common/format';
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

interface Waiting {
  show(): void;
  end(): void;
  isShown?: boolean;
  /** The phone has had the time to show it. */
  isUp?: boolean;
}

/** The first is in sight, or will be as soon as the client is. */
let queue: Waiting[] = [];

/** An alert takes a moment to appear, and a finger that is quicker still reaches the client. */
const APPEARS_WITHIN_MS = 1000;

/** The second half of a double tap falls beside the alert that the first one has called up, and answers nothing. */
const DOUBLE_TAP_MS = 300;

/** What is being asked, by its words. */
const openQuestions = new Set<string>();
/** What the press of a failure's alert leads to, by its words. */
const reactions = new Map<string, (() => void) | undefined>();

onOpening(() => {
  queue = [];
  openQuestions.clear();
  reactions.clear();
});

function showFirst(): void {
  const [first] = queue;
  if (!first || first.isShown || AppState.currentState === 'background') return;
  first.isShown = true;
  first.show();
  // The clock won't do: a busy client hears late of touches, though before its timers.
  setTimeout(() => (first.isUp = true), APPEARS_WITHIN_MS);
}

AppState.addEventListener('change', showFirst);

/**
 * An alert covers the client, so a touch that reaches it proves that none is in sight. A phone that ends a covered app's
 * screen loses its alert without a word, and all later ones would wait for that.
 */
export function endUnseenAlert(): void {
  const [first] = queue;
  if (first?.isUp) first.end();
}

/** What two lines of a title hold on a small phone, in Latin letters. Chinese ones take the room of two. */
const TITLE_ROOM = 40;

/** A list is no title, and Android cuts a title after its second line. The message has all the room it needs. */
function asFits(title: string, message: string): [string, string] {
  const length = title.replace(/[\u2e80-\uffef]/g, '  ').length * PixelRatio.getFontScale();
  const isCut = Platform.OS === 'android' && length > TITLE_ROOM;
  return isCut || title.includes('\n') ? ['', joinTexts([title, message], '\n\n')] : [title, message];
}

/** Acts as soon as none of the alerts that are up or waiting is left to read. */
export function onceAlertsAreRead(act: () => void): void {
  function end() {
    queue = queue.filter((other) => other !== waiting);
    act();
    showFirst();
  }
  const waiting: Waiting = { show: end, end };
  queue.push(waiting);
  showFirst();
}

/** Resolves with nothing after a tap outside. */
export function choose<Answer>(
  { title, message = '', cancelable = true }: Omit<Notice, 'buttonText'>,
  choices: readonly Choice<Answer>[],
): Promise<Answer | undefined> {
  const answered = new Promise<Answer | undefined>((resolve) => {
    let isNew = false;
    function end(answer?: Answer) {
      queue = queue.filter((other) => other !== waiting);
      resolve(answer);
      showFirst();
    }
    function show() {
      const buttons = choices.map(({ text, style = 'default', answer }) => ({
        text,
        style,
        onPress: () => end(answer),
      }));
      Alert.alert(...asFits(title, message), buttons, { cancelable, onDismiss: () => (isNew ? show() : end()) });
      isNew = true;
      setTimeout(() => (isNew = false), DOUBLE_TAP_MS);
    }
    const waiting: Waiting = { show, end: () => end() };
    queue.push(waiting);
    showFirst();
  });
  return withinOpening(answered);
}

/** Tells the user something. Resolves when the alert is gone: true if its button was pressed. */
export async function notice({ buttonText = t('button.confirm'), ...words }: Notice): Promise<boolean> {
  return (await choose(words, [{ text: buttonText, style: 'cancel', answer: true }])) === true;
}

/**
 * An alert with one button. Tapping outside closes it without running `onPress`. What waits to be read isn't said
 * again: a lost line fails all requests of a screen at once.
 */
export function _HandleError_(title: string, message = '', buttonText?: string, onPress?: () => void): void {
  const words = JSON.stringify([title, message, buttonText]);
  const isTold = reactions.has(words);
  reactions.set(words, reactions.get(words) ?? onPress);
  if (isTold) return;
  notice({ title, message, buttonText: buttonText || t('button.cancel') }).then((pressed) => {
    const react = reactions.get(words);
    reactions.delete(words);
    if (pressed) react?.();
  }, ignoreFailure);
}

export interface Question extends Omit<Notice, 'buttonText'> {
  confirmText?: string;
  cancelText?: string;
  /** Marks the confirming button as one that destroys something. */
  destructive?: boolean;
}

/**
 * Asks a two-button question. Anything but the confirming button means no. So does asking what is being asked
 * already: a double tap must not get its way twice.
 */
export async function confirm(question: Question): Promise<boolean> {
  const key = JSON.stringify(question);
  if (openQuestions.has(key)) return false;
  openQuestions.add(key);
  const { confirmText, cancelText, destructive, ...words } = question;
  const answer = await choose(words, [
    { text: cancelText ?? t('button.cancel'), style: 'cancel', answer: false },
    { text: confirmText ?? t('button.confirm'), style: destructive ? 'destructive' : undefined, answer: true },
  ]);
  openQuestions.delete(key);
  return answer === true;
}

export function agreesToLoseChanges(): Promise<boolean> {
  return confirm({ title: t('MSG.ConfirmToReturn'), message: t('MSG.AllUnsavedChangesWillLost') });
}
