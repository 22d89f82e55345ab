import type { Say } from '../language';
import { bilingual } from '../language';

export const COMPANY_ID = 1;

export const USER = {
  alice: 1001,
  bob: 1002,
  carol: 1003,
  david: 1004,
  emma: 1005,
  frank: 1006,
  grace: 1007,
  henry: 1008,
  ivy: 1009,
  jack: 1010,
} as const;

export type UserName = keyof typeof USER;

export const DEPARTMENT = {
  shanghai: 201,
  sales: 202,
  salesEast: 203,
  salesNorth: 204,
  finance: 205,
  engineering: 206,
  beijing: 207,
  support: 208,
  marketingCosts: 209,
  researchCosts: 210,
} as const;

export interface Person {
  user_id: number;
  user_name: UserName;
  full_name: string;
  role: string;
  department_id: number;
  manager_id?: number;
  /** Those who let this person write documents in their name. */
  acts_for?: number[];
  /** Those whose approvals also reach this person's inbox. */
  approves_for?: number[];
  resigned?: boolean;
  withoutEmail?: boolean;
}

function describePeople(say: Say): Person[] {
  const person = (user_name: UserName, facts: Omit<Person, 'user_id' | 'user_name'>): Person => ({
    user_id: USER[user_name],
    user_name,
    ...facts,
  });
  return [
    person('alice', {
      full_name: say('Alice Chen', '陈爱丽'),
      role: 'Employee in sales: writes claims',
      department_id: DEPARTMENT.salesEast,
      manager_id: USER.bob,
    }),
    person('bob', {
      full_name: say('Bob Wang', '王博'),
      role: 'Head of sales: approves first',
      department_id: DEPARTMENT.sales,
      manager_id: USER.frank,
    }),
    person('carol', {
      full_name: say('Carol Li', '李佳'),
      role: 'Finance: approves last',
      department_id: DEPARTMENT.finance,
      manager_id: USER.frank,
    }),
    person('david', {
      full_name: say('David Zhang', '张大伟'),
      role: 'Colleague in sales: answers questions, receives forwarded receipts',
      department_id: DEPARTMENT.salesNorth,
      manager_id: USER.bob,
    }),
    person('emma', {
      full_name: say('Emma Liu', '刘艾玛'),
      role: 'Assistant: writes claims for Alice, approves for Frank',
      department_id: DEPARTMENT.salesEast,
      manager_id: USER.bob,
      acts_for: [USER.alice],
      approves_for: [USER.frank],
    }),
    person('frank', {
      full_name: say('Frank Zhao', '赵峰'),
      role: 'General manager: approves large amounts',
      department_id: DEPARTMENT.shanghai,
      manager_id: USER.carol,
    }),
    person('grace', {
      full_name: say('Grace Sun', '孙雅'),
      role: 'Accountant: gets copies',
      department_id: DEPARTMENT.finance,
      manager_id: USER.carol,
    }),
    person('henry', {
      full_name: say('Henry Zhou', '周恒'),
      role: 'Has left the company',
      department_id: DEPARTMENT.finance,
      manager_id: USER.carol,
      resigned: true,
    }),
    person('ivy', {
      full_name: say('Ivy Wu', '吴薇'),
      role: 'Engineer: new, without any documents or receipts',
      department_id: DEPARTMENT.engineering,
      manager_id: USER.frank,
    }),
    person('jack', {
      full_name: say('Jack Lin', '林杰'),
      role: 'Support in Beijing: has no e-mail address',
      department_id: DEPARTMENT.support,
      manager_id: USER.bob,
      withoutEmail: true,
    }),
  ];
}

export const people = bilingual(describePeople);
