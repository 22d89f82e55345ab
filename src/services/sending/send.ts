/** The one way in which a screen changes something on the server. */
import type { SensitiveWordCheck } from '@contract/api/approval';
import type { Maybe } from '@contract/base';
import { asRecord } from '@/common/json';
import { oneAtATime } from '@/common/promises';
import { t } from '@/i18n';
import { confirm, type Question } from '../alerts';
import { endEditing } from '../endEditing';
import { showFailure } from '../failures/networkError';
import { isChangedMeanwhile, isOfMissing, isRefusal, mayHaveArrived } from '../failures/refusal';
import { withBusy } from '../host/hud';
import { askAboutSensitiveWords, type SensitiveFinding } from './sensitiveWords';
import { noteUnanswered } from './unanswered';

/** The screen that sends: its navigator. */
export interface Sender {
  isFocused(): boolean;
}

type BodyOf<Answer> = Answer extends { data: infer Body } ? Maybe<Body> : never;

export interface Sending<Answer, Stop> {
  /** Asked first. */
  ask?: Question;
  /** The text of the busy display; false where the screen shows the wait itself. */
  busy: string | false;
  /** One request, or several that fail as one. It runs again, with the token, when the user overrules a sensitive word. */
  request: (confirmationToken?: string) => Promise<Answer>;
  /** Finds in the body what has held the request back and the screen shows itself, such as rule results. */
  stop?: (body: BodyOf<Answer>) => Stop | undefined;
  /** Finds in the body the outcome of the sensitive-word check. A `stop` comes first. */
  sensitive?: (body: BodyOf<Answer>) => Maybe<SensitiveWordCheck>;
  /** Stands above the server's reason. */
  failureTitle?: string;
  /** For a screen that has words of its own for some failure, or has something to say first. */
  tell?: (failure: unknown, asUsual: () => void) => void;
  /** A later step of what a press has begun: it goes out even if the screen has lost the focus since. */
  followsUp?: boolean;
  /** The next one replaces what may have arrived of this one, so a lost answer leaves nothing to read again. */
  isReplaceable?: boolean;
}

export type Sent<Answer, Stop = never> =
  | { done: true; answer: Answer; stop?: never; finding?: never; failure?: never }
  /** With none of the three, it was a second tap or the user said no. A `failure` has been shown. */
  | { done: false; answer?: never; stop?: Stop; finding?: SensitiveFinding; failure?: unknown };

async function attempt<Answer, Stop>(sending: Sending<Answer, Stop>, token?: string): Promise<Sent<Answer, Stop>> {
  const { busy, request } = sending;
  /** A refusal is read like a success here: it may carry the findings that are its reason. */
  async function heldBack(answer: unknown): Promise<Sent<Answer, Stop> | undefined> {
    const body = asRecord(answer)['data'] as BodyOf<Answer>;
    const stop = sending.stop?.(body);
    if (stop) return { done: false, stop };
    const verdict = await askAboutSensitiveWords(sending.sensitive?.(body));
    if (!verdict) return undefined;
    return verdict.goOn ? attempt(sending, verdict.token) : { done: false, finding: verdict.finding };
  }

  let answer: Answer;
  try {
    answer = await (busy === false ? request(token) : withBusy(() => request(token), busy));
  } catch (failure) {
    const explained = isRefusal(failure) && (await heldBack(failure.response));
    if (explained) return explained;
    throw failure;
  }
  return (await heldBack(answer)) ?? { done: true, answer };
}

async function deliver<Answer, Stop>(sending: Sending<Answer, Stop>): Promise<Sent<Answer, Stop>> {
  const { ask, failureTitle: title, tell, isReplaceable } = sending;
  if (ask && !(await confirm(ask))) return { done: false };
  // The busy display keeps off touches, but not keys, and what is typed from now on isn't sent.
  endEditing();
  try {
    return await attempt(sending);
  } catch (failure) {
    const isUnsure = mayHaveArrived(failure);
    const remark = isUnsure ? t('Failure.mayHaveArrived') : undefined;
    const asUsual = () => showFailure(failure, { title, remark });
    if (tell) tell(failure, asUsual);
    else asUsual();
    const isUnknown = isUnsure && !isReplaceable;
    if (isUnknown || isOfMissing(failure) || (!tell && isChangedMeanwhile(failure))) noteUnanswered();
    return { done: false, failure };
  }
}

const deliverOnce = oneAtATime(<Answer, Stop>(_from: Sender, sending: Sending<Answer, Stop>) => deliver(sending));

/**
 * Asks, shows the busy display, sends, and tells the user of whatever goes wrong. It never rejects and never sends
 * again by itself. A screen sends one thing at a time, and nothing while it slides out, so a second tap is dropped.
 * Only when it is `done` may the screen leave or let go of what was entered.
 */
export async function send<Answer, Stop = never>(
  from: Sender,
  sending: Sending<Answer, Stop>,
): Promise<Sent<Answer, Stop>> {
  if (sending.followsUp) return deliver(sending);
  return (from.isFocused() && (await deliverOnce(from, sending))) || { done: false };
}
