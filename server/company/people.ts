/*
 * Supplies the staff of the demo: ten people described by hand, followed by 216 generated ones who
 * fill the lists. Both groups are built once for each language and joined in `people`, from which
 * the maps for lookup by id are made. `findPerson` reads these maps, and names and employment are
 * answered through it, while `holdersOf` searches the list. Whatever differs between languages
 * passes through `say`; ids, departments and managers are the same in both.
 */
import { inTurn } from '../lists';
import type { Language, Say } from '../language';
import { bilingual } from '../language';
import { DEPARTMENT, POSITION } from './organisation';

/**
 * These ids must stay below `FIRST_OTHER_ID`, where the generated staff begin.
 */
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

/**
 * Managers and departments are held as ids, to be resolved through `findPerson` and the list of
 * departments.
 */
export interface Person {
  user_id: number;
  user_name: string;
  full_name: string;
  /** Only those with a role take part in the demo; the others fill the lists. */
  role?: string;
  /**
   * Left out for staff without one of the listed positions, whom `holdersOf` then does not find.
   */
  position_id?: number;
  department_id: number;
  /**
   * Required even at the top, so the managers form a circle: Bob reports to Frank, Frank to Carol
   * and Carol to Frank. Code that climbs this chain needs its own way to stop.
   */
  manager_id: number;
  /**
   * Those who have left stay in `people` and can be found by id, so their names still resolve;
   * `isEmployed` tells them apart.
   */
  resigned?: boolean;
  withoutEmail?: boolean;
}

function describePeople(say: Say): Person[] {
  // Takes the id from `USER`, so that name and number cannot drift apart.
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
      position_id: POSITION.departmentHead,
      department_id: DEPARTMENT.sales,
      manager_id: USER.frank,
    }),
    person('carol', {
      full_name: say('Carol Li', '李佳'),
      role: 'Finance: approves last',
      position_id: POSITION.financeReviewer,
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
    }),
    person('frank', {
      full_name: say('Frank Zhao', '赵峰'),
      role: 'General manager: approves large amounts',
      position_id: POSITION.generalManager,
      department_id: DEPARTMENT.shanghai,
      manager_id: USER.carol,
    }),
    person('grace', {
      full_name: say('Grace Sun', '孙雅'),
      role: 'Accountant: gets copies',
      position_id: POSITION.accountant,
      department_id: DEPARTMENT.finance,
      manager_id: USER.carol,
    }),
    person('henry', {
      full_name: say('Henry Zhou', '周恒'),
      position_id: POSITION.financeReviewer,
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

/**
 * Exactly 18 given names times 12 family names, so each combination can occur once. A larger
 * number would need more names.
 */
const OTHER_STAFF = 216;
const FIRST_OTHER_ID = 1101;

/**
 * Produces the same staff on every start, as everything follows from the index.
 */
function describeOtherStaff(say: Say): Person[] {
  // The English and Chinese lists run in parallel and need equal lengths, or the same id would
  // belong to differently matched names in the two languages.
  const given = say(
    'Wei Fang Min Jing Lei Yan Tao Na Jun Ping Hui Gang Lan Bin Xia Kai Ting Yu',
    '伟 芳 敏 静 磊 艳 涛 娜 军 平 辉 刚 兰 斌 霞 凯 婷 宇',
  ).split(' ');
  const family = say(
    'Yang Huang Xu Zhu Hu Guo He Gao Luo Zheng Liang Xie',
    '杨 黄 徐 朱 胡 郭 何 高 罗 郑 梁 谢',
  ).split(' ');
  const departments = [DEPARTMENT.salesNorth, DEPARTMENT.engineering, DEPARTMENT.support];
  // The family name moves on after every 18 people, once the given names are used up. Index 20
  // gives id 1121, `staff21` and the family name at floor(20 / 18) = 1, which is Huang. English
  // puts the given name first, Chinese the family name, without a space.
  return Array.from({ length: OTHER_STAFF }, (_, index) => {
    const first = inTurn(given, index);
    const last = inTurn(family, Math.floor(index / given.length));
    return {
      user_id: FIRST_OTHER_ID + index,
      user_name: `staff${index + 1}`,
      full_name: say(`${first} ${last}`, `${last}${first}`),
      department_id: inTurn(departments, index),
      manager_id: USER.bob,
    };
  });
}

export const people = bilingual((say) => [...describePeople(say), ...describeOtherStaff(say)]);

/**
 * Built once from the finished lists, so that a lookup need not search them. Somebody added to
 * `people` afterwards would not be found here.
 */
const peopleById = {
  en: new Map(people.en.map((person) => [person.user_id, person])),
  zh: new Map(people.zh.map((person) => [person.user_id, person])),
};

/**
 * Gives undefined both for a missing id and for one that nobody has, so callers can pass optional
 * ids straight in.
 */
export function findPerson(userId: number | undefined, language: Language = 'en') {
  return userId === undefined ? undefined : peopleById[language].get(userId);
}

export const nameOf = (userId: number | undefined, language: Language) => findPerson(userId, language)?.full_name;

/**
 * Formed from the number alone, as in `E1001`, without checking that such a person exists.
 */
export const employeeNumber = (userId: number) => `E${userId}`;

/**
 * Also a type guard: after a true result the compiler knows that the id is a number. Unknown and
 * missing ids count as not employed.
 */
export function isEmployed(userId: number | undefined): userId is number {
  const person = findPerson(userId);
  return person !== undefined && !person.resigned;
}

/** Everybody who holds or held the position. */
export const holdersOf = (positionId: number, language: Language = 'en') =>
  people[language].filter((person) => person.position_id === positionId);

/**
 * Milliseconds at midnight UTC. `Date.UTC` counts months from zero, so 5 is June.
 */
export const RESIGNATION_DATE = Date.UTC(2024, 5, 30);
