import type { FailureReply } from '@contract/server';
import { isRecord } from '@/common/json';
import { t } from '@/i18n';
import { _HandleError_ } from '../alerts';
import { _HandleHud_ } from '../host/hud';
import { ReactActionHandler } from '../host/nativeModules';
import { RequestFailure, type FailedResponse } from '../http/RequestFailure';
import { describeServerError, reportServerError } from './serverError';

const SIGN_IN_EXPIRED = 401;
const PASSWORD_EXPIRED = 412;
const SERVER_ERROR = 500;

interface Presentation {
  /** The caller's own title; the server's reason then becomes the message. */
  title?: string;
  onPress?: () => void;
  show?: boolean;
}

function firstText(body: unknown, fields: (keyof FailureReply)[]): string | undefined {
  if (!isRecord(body)) return undefined;
  return fields.map((field) => body[field]).find((text): text is string => typeof text === 'string' && text !== '');
}

function showAnswered(response: FailedResponse, { title, onPress, show }: Presentation): void {
  if (response.status === SERVER_ERROR) {
    if (title === undefined) reportServerError(response);
    const message = title === undefined ? describeServerError(response) : '';
    _HandleError_(t('MSG.ServerError'), message, t('button.confirm'), onPress);
  } else if (response.status === SIGN_IN_EXPIRED) {
    _HandleError_(t('MSG.LoginInExpired'), t('MSG.PleaseReLogin'), t('button.confirm'), () =>
      ReactActionHandler.forceLogout(),
    );
  } else if (response.status === PASSWORD_EXPIRED) {
    _HandleError_(t('MSG.PasswordExpired'), t('MSG.PleaseResetPassword'), t('button.reset'), () =>
      ReactActionHandler.passwordExpired(),
    );
  } else if (show !== false) {
    // A gateway that fails gives no reason. Silence would let a save that it swallowed pass for done.
    const fallback = response.status > SERVER_ERROR ? t('MSG.ServerError') : undefined;
    showReason(response.data, fallback, { title, onPress });
  }
}

function showReason(body: unknown, fallback: string | undefined, { title, onPress }: Presentation): void {
  if (title === undefined) {
    const reason = firstText(body, ['detail', 'error', 'resMsg', 'title']) ?? fallback;
    if (reason) _HandleError_(reason, '', undefined, onPress);
  } else {
    const reason = firstText(body, ['detail', 'error', 'title']) ?? fallback;
    if (reason) _HandleError_(title, reason, undefined, onPress);
  }
}

function showUnanswered(failure: unknown, { title = '', onPress }: Presentation): void {
  const kind = failure instanceof RequestFailure ? failure.kind : 'other';
  if (kind === 'network') _HandleError_(t('HUD.NetworkIsNotAvailable'), '', undefined, onPress);
  else if (kind === 'timeout') _HandleError_(t('HUD.TimeoutExceeded'), '', undefined, onPress);
  else _HandleError_(title, messageOf(failure), undefined, onPress);
}

function messageOf(failure: unknown): string {
  const hasMessage = typeof failure === 'object' && failure !== null && 'message' in failure;
  return String(hasMessage ? failure.message : failure);
}

function showFailure(failure: unknown, presentation: Presentation): void {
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
