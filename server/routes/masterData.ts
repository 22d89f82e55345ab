import { COMPANY_ID, people } from '../company/people';
import { done, PRODUCT, routes } from '../http/call';

export const masterDataRoutes = routes().get(`${PRODUCT}/masterData/info/user`, (c) =>
  done(c, {
    ...people[c.var.language].find((person) => person.user_id === c.var.userId),
    agent_id: c.var.agentId,
    company: { company_id: COMPANY_ID, company_flag: {}, language_list: ['zh_CN', 'en_US'] },
  }),
);
