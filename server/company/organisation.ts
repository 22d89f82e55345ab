/*
 * Holds the fixed facts about the company: its identity, departments, positions and accounting
 * ledger. Other data refers to departments and positions by the ids in `DEPARTMENT` and
 * `POSITION`, while the lists add the names in both languages. Departments form a tree through
 * `supervisor_id`, which `lineOfDepartments` climbs from any department to its branch.
 */
import { bilingual } from '../language';

export const COMPANY_ID = 1;
/**
 * Also the target of the exchange rates in `places.ts`, whose `rate` values are prices in this
 * currency and would have to be restated if it changed.
 */
export const COMPANY_CURRENCY = 'CNY';
export const COMPANY_TAX_NUMBER = '91310000DEMO00001X';

export const companyName = bilingual((say) => say('Harbour Light Trading', '港灯贸易有限公司'));

/**
 * The ids of the two branches, 201 and 207, also serve as keys of the invoicing facts.
 */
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

export const POSITION = {
  departmentHead: 301,
  financeReviewer: 302,
  accountant: 303,
  generalManager: 304,
} as const;

/**
 * Carried by the branches alone, in `ledger1`; a department has to be traced to its branch to find
 * it.
 */
const LEDGER = 401;

export const ledgers = [{ ledger_id: LEDGER, currency_code: COMPANY_CURRENCY }];

/** Branches ("B") are the roots of the tree of departments ("D"); cost centres ("C") stand apart. */
export const departments = bilingual((say) => {
  // The code joins type and id, as in `B201` or `D203`. Without a `supervisor_id` the unit is a
  // root, as branches and cost centres are.
  const unit = (type: string, department_id: number, name: string, supervisor_id?: number) => ({
    type,
    department_id,
    department_code: `${type}${department_id}`,
    department_name: name,
    supervisor_id,
    enabled_flag: 'Y',
    ledger1: type === 'B' ? LEDGER : undefined,
  });
  const { shanghai, beijing, sales } = DEPARTMENT;
  return [
    unit('B', shanghai, say('Shanghai Head Office', '上海总部')),
    unit('D', sales, say('Sales', '销售部'), shanghai),
    unit('D', DEPARTMENT.salesEast, say('Sales East', '华东销售组'), sales),
    unit('D', DEPARTMENT.salesNorth, say('Sales North', '华北销售组'), sales),
    unit('D', DEPARTMENT.finance, say('Finance', '财务部'), shanghai),
    unit('D', DEPARTMENT.engineering, say('Engineering', '研发部'), shanghai),
    unit('B', beijing, say('Beijing Branch', '北京分公司')),
    unit('D', DEPARTMENT.support, say('Customer Support', '客户服务部'), beijing),
    unit('C', DEPARTMENT.marketingCosts, say('Marketing', '市场推广')),
    unit('C', DEPARTMENT.researchCosts, say('Research', '研究开发')),
  ];
});

/** The department itself and those above it, up to its branch. */
export function lineOfDepartments(departmentId: number | undefined): number[] {
  // Nearest first: Sales East gives [203, 202, 201]. A cost centre gives itself alone, and
  // undefined an empty list.
  const line: number[] = [];
  let id = departmentId;
  // Checking for ids already collected ends the walk even if supervisors were to form a circle.
  while (id !== undefined && !line.includes(id)) {
    line.push(id);
    // The ids are the same in both languages, so the English list will do. An id that is not found
    // ends the walk but stays in the result, as it was added before the search.
    id = departments.en.find(({ department_id }) => department_id === id)?.supervisor_id;
  }
  return line;
}

/**
 * `as const` keeps the pairs as tuples, so that id and name have their own types in the callback.
 * The code is derived from the id, as in `P301`.
 */
export const positions = bilingual((say) =>
  (
    [
      [POSITION.departmentHead, say('Department Head', '部门负责人')],
      [POSITION.financeReviewer, say('Finance Reviewer', '财务审核')],
      [POSITION.accountant, say('Accountant', '会计')],
      [POSITION.generalManager, say('General Manager', '总经理')],
    ] as const
  ).map(([position_id, position_name]) => ({
    position_id,
    position_code: `P${position_id}`,
    position_name,
    enabled_flag: 'Y',
  })),
);
