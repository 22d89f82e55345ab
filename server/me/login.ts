/** A person's password, their consent to the privacy policy, and the payment services that they have authorised. */
import { randomUUID, scryptSync } from 'node:crypto';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { textOf } from '../http/input';
import { badRequest } from '../http/refusal';
import type { Login } from './stored';

export const PASSWORD_LENGTH_MIN = 10;
const PASSWORD_PARTS = [/[A-Z]/, /[a-z]/, /\d/, /[^A-Za-z\d\s]/];
const FIRST_CONSENT_DATE = Date.UTC(2024, 0, 15);

export function loginOf({ state, userId }: Pick<Caller, 'state' | 'userId'>): Login {
  const login = state.logins.get(userId) ?? { consentDate: FIRST_CONSENT_DATE, payPlatforms: new Set() };
  state.logins.set(userId, login);
  return login;
}

const hashOf = (password: string, salt: string) => scryptSync(password, salt, 32).toString('hex');

/** People sign in here without a password, so until they have set one, any passes as the current one. */
export function changePassword(login: Login, body: Fields): void {
  const [current, wanted] = [textOf(body['old_password']), textOf(body['new_password'])];
  if (login.password && hashOf(current, login.password.salt) !== login.password.hash) {
    throw badRequest('The current password is wrong.', '当前密码错误。');
  }
  if (wanted.length < PASSWORD_LENGTH_MIN || !PASSWORD_PARTS.every((part) => part.test(wanted))) {
    throw badRequest('The new password does not meet the policy.', '新密码不符合密码策略。');
  }
  if (wanted === current) throw badRequest('The new password must differ from the old.', '新密码不能与旧密码相同。');
  const salt = randomUUID();
  login.password = { salt, hash: hashOf(wanted, salt) };
}
