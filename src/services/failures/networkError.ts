import type { FailureReply } from '@contract/server';
import { joinTexts } from '@/common/format';
import { asRecord, isNonEmptyText, isPresent } from '@/common/json';
import { t } from '@/i18n';
import { _HandleError_, confirm } from '../alerts';
import { _HandleHud_ } from '../host/hud';
import { ReactActionHandler } from '../host/nativeModules';
import { RequestFailure, type FailedResponse } from '../http/RequestFailure';
import { kindOf, NEED_REFRESH_TITLE, saysChangedMeanwhile, SIGN_IN_EXPIRED } from './refusal';
import { describeServerError, reportServerError } from './serverError';

const PASSWORD_EXPIRED = 412;
const SERVER_ERROR = 500;
const REASONS: (keyof FailureReply)[] = ['detail', 'error', 'resMsg', 'title'];

export interface Presentation {
  /** The caller's own title; the server's reason then becomes the message. */
  title?: string;
  /** Said beneath the reason. */
  remark?: string;
  onPress?: () => void;
  show?: boolean;
}

function showReason(reason: string, { title, remark, onPress }: Presentation): void {
  const [heading = '', ...rest] = [title, reason, remark].filter(isPresent);
  _HandleError_(heading, rest.join('\n'), undefined, onPress);
}

/** Without a reason there is still something to say: silence would let the request pass for done. */
function reasonOf({ status, data }: FailedResponse): string {
  const given = REASONS.map((field) => asRecord(data)[field]).find(isNonEmptyText);
  if (given && given !== NEED_REFRESH_TITLE) return given;
  if (saysChangedMeanwhile(data)) return t('MSG.ErrorNeedRefresh');
  return status >= 300 && status < SERVER_ERROR ? t('Failure.declined', { status }) : t('MSG.ServerError');
}

/** Signing in opens the client afresh, so whoever has entered something may first want to write it down. */
async function leaveToSignIn(): Promise<void> {
  const message = [t('MSG.PleaseReLogin'), t('MSG.AllUnsavedChangesWillLost')].join('\n');
  if (await confirm({ title: t('MSG.LoginInExpired'), message })) ReactActionHandler.forceLogout();
}

function showAnswered(response: FailedResponse, presentation: Presentation): void {
  const { title, remark, onPress, show } = presentation;
  if (response.status === SERVER_ERROR) {
    if (title === undefined) reportServerError(response);
    const details = title === undefined && describeServerError(response);
    _HandleError_(t('MSG.ServerError'), joinTexts([remark, details], '\n'), t('button.confirm'), onPress);
  } else if (response.status === SIGN_IN_EXPIRED) {
    showFailureOf(leaveToSignIn());
  } else if (response.status === PASSWORD_EXPIRED) {
    _HandleError_(t('MSG.PasswordExpired'), t('MSG.PleaseResetPassword'), t('button.reset'), () =>
      ReactActionHandler.passwordExpired(),
    );
  } else if (show !== false) {
    showReason(reasonOf(response), presentation);
  }
}

function showUnanswered(failure: unknown, { title = '', remark, onPress }: Presentation): void {
  const kind = kindOf(failure);
  if (kind === 'network') showReason(t('HUD.NetworkIsNotAvailable'), { remark, onPress });
  else if (kind === 'timeout') showReason(t('HUD.TimeoutExceeded'), { remark, onPress });
  else if (kind === 'unreadable')
    showReason(t('Failure.unreadable'), { remark: joinTexts([t('Failure.checkNetwork'), remark], '\n'), onPress });
  else showReason(messageOf(failure), { title, remark, onPress });
}

export function messageOf(failure: unknown): string {
  // What JavaScript says of a value in the wrong shape means nothing to people.
  if (failure instanceof TypeError) return t('MSG.ServerError');
  const hasMessage = typeof failure === 'object' && failure !== null && 'message' in failure;
  return String(hasMessage ? failure.message : failure);
}

export function showFailure(failure: unknown, presentation: Presentation): void {
  _HandleHud_('hide');
  if (!failure) return;
  if (failure instanceof RequestFailure && failure.response) showAnswered(failure.response, presentation);
  else if (presentation.show !== false) showUnanswered(failure, presentation);
}

/**
 * Ends the busy display and tells the user what went wrong. With `show` false it stays silent,
 * except about an expired sign-in, an expired password and an error of the server.
 */
export function _NetworkError_(failure?: unknown, onPress?: () => void, show?: boolean): void {
  showFailure(failure, { onPress, show });
}

/** The same under the caller's title; an error of the server is neither detailed nor reported. */
export function _NetworkErrorWithTitle_(title: string, failure?: unknown, onPress?: () => void, show?: boolean): void {
  showFailure(failure, { title, onPress, show });
}

/** For work that nobody waits for, such as what a press has started: its failure is shown. */
export function showFailureOf(work: unknown): void {
  Promise.resolve(work).catch((failure: unknown) => _NetworkError_(failure));
}
