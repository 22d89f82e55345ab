/*
 * A POST names a list in the `type` field of its body, and the handler runs the function stored
 * under that name for the caller. Entries that yield a single record wrap it in an array, so the
 * answer has the same shape throughout.
 */
import type { Caller } from '../http/call';
import { DESK, routes } from '../http/call';
import { textOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { recordsOfType } from '../masterData/catalogue';
import { givenDelegations, receivedDelegations } from '../me/delegations';
import {
  creditAdjustments,
  creditHistory,
  creditRules,
  pointAccount,
  pointAdjustments,
  pointRules,
} from '../me/scores';

/** One route serves all of these, each as a bare, whole list. */
const LISTS = new Map(
  Object.entries<(caller: Caller) => object[]>({
    fnd_position: (caller) => recordsOfType(caller, 'position'),
    fnd_agent_log: givenDelegations,
    fnd_client_log: receivedDelegations,
    me_point: (caller) => [pointAccount(caller)],
    me_point_trx: pointAdjustments,
    me_point_rule: pointRules,
    me_credit: (caller) => [creditHistory(caller).account],
    me_credit_trx: creditAdjustments,
    me_credit_level_trx: (caller) => creditHistory(caller).levels,
    me_credit_rule: creditRules,
  }),
);

export const queryRoutes = routes().post(`${DESK}/query`, (c) => {
  // A Map finds only the names entered above. On a plain object, a type such as `constructor`
  // would find an inherited function.
  const list = LISTS.get(textOf(c.var.body['type']));
  if (!list) throw badRequest('There is no such list.', '查询类型无效。');
  return c.json(list(c.var));
});
