/*
 * Serves the signed-in user's personal page and account: the list of entries, the password, the
 * consent to the privacy policy and the connected payment platforms. Whatever reads or changes the
 * login goes through `ownLogin`, and handlers change the object it returns in place. The calling
 * codes and the password policy are the same for all users, apart from language.
 */
import type { MeListItem } from '@contract/api/me';
import { callingCodes } from '../company/callingCodes';
import { findPerson } from '../company/people';
import type { Call, Caller } from '../http/call';
import { DESK, done, MINI, PRODUCT, routes } from '../http/call';
import { textOf } from '../http/input';
import { forbidden, notFound } from '../http/refusal';
import { changePassword, loginOf, PASSWORD_LENGTH_MIN } from '../me/login';
import { requireInPerson } from '../me/profile';
import { creditHistory, pointAccount } from '../me/scores';

/**
 * Each `value` is a text, so the point balance is converted; entries with nothing to show carry an
 * empty one.
 */
function meList(caller: Caller): MeListItem[] {
  const { say } = caller;
  return [
    { name: 'agent_setting', title: say('My Delegations', '代理设置'), value: '' },
    { name: 'me_point', title: say('My Points', '我的积分'), value: String(pointAccount(caller).point_balance) },
    { name: 'me_credit', title: say('My Credit', '我的信用'), value: creditHistory(caller).account.level },
    { name: 'bulletin', title: say('Bulletins', '公司公告'), value: '' },
    { name: 'me_third', title: say('Connected Services', '第三方服务'), value: '' },
  ];
}

/**
 * The check comes first so that a refusal falls before the login is looked up or changed.
 */
function ownLogin({ var: caller }: Call) {
  requireInPerson(caller);
  return loginOf(caller);
}

export const meRoutes = routes()
  .get(`${MINI}/me/info`, (c) => c.json({ list: meList(c.var) }))
  .get(`${PRODUCT}/unAuth/dicNationalCallingCode/findAll`, (c) => done(c, callingCodes[c.var.language]))
  .get(`${PRODUCT}/companyPasswordPolicy`, (c) => done(c, { lengthMin: PASSWORD_LENGTH_MIN }))
  .post(`${PRODUCT}/users/changePassword`, (c) => done(c, changePassword(ownLogin(c), c.var.body)))
  .post(`${PRODUCT}/users/privacyPolicyAgree`, (c) => {
    const { agree_flag, user_name } = c.var.body;
    // The name is optional and is compared only when sent. A name other than the caller's is
    // refused before the consent changes.
    if (user_name && user_name !== findPerson(c.var.userId)?.user_name) throw forbidden();
    // Consent is kept as the time it was given; any flag but 'Y' withdraws it by storing null.
    ownLogin(c).consentDate = agree_flag === 'Y' ? Date.now() : null;
    return done(c);
  })
  .get(`${DESK}/thirdpartypay/user`, (c) =>
    c.json(Object.fromEntries([...ownLogin(c).payPlatforms].map((name) => [name, [{ user_id: c.var.userId }]]))),
  )
  .post(`${DESK}/thirdpartypay/auth/cancel`, (c) => {
    // `delete` on a set tells whether the entry was there, so cancelling a platform that is not
    // connected is refused.
    if (!ownLogin(c).payPlatforms.delete(textOf(c.var.body['platform']))) throw notFound();
    return done(c);
  })
  .post('/demo/payAuthorisation', (c) => {
    // Connecting the same platform again changes nothing, because a set holds it once.
    ownLogin(c).payPlatforms.add(textOf(c.var.body['platform']));
    return c.json({});
  })
  // Feedback can be read in the list of received requests.
  .post(`${DESK}/issue`, (c) => done(c));
