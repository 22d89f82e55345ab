import type { MeListItem } from '@contract/api/me';
import type { Caller } from '../http/call';
import { MINI, routes } from '../http/call';
import { creditHistory, pointAccount } from '../me/scores';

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

export const meRoutes = routes().get(`${MINI}/me/info`, (c) => c.json({ list: meList(c.var) }));
