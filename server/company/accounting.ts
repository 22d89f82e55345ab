/** What costs are booked to and paid with. */
import { bilingual } from '../language';
import { times } from '../lists';

/**
 * Fixed ids that the rows below reuse, so that other code can refer to a row without knowing its
 * place or its translated name.
 */
export const PAY_METHOD = { ownMoney: 701, companyCard: 702 };
export const ACCUMULATION = { expense: 711, creditNote: 712 };
export const ATTACHMENT_TYPE = { invoice: 731, itinerary: 732, contract: 733 };
export const TYPING_SERVICE = 1;

/**
 * Spread into rows that carry the flag under both names; lists with a single enabled_flag set it
 * themselves.
 */
const enabled = { enabled: 'Y', enabled_flag: 'Y' };

/** What the company has paid itself counts 0 towards the payout. */
export const payMethods = bilingual((say) => [
  { method_id: PAY_METHOD.ownMoney, pay_method: say('Own Money', '个人支付'), factor: 1, ...enabled },
  { method_id: PAY_METHOD.companyCard, pay_method: say('Company Card', '公司卡'), factor: 0, ...enabled },
]);

/**
 * The factor gives the sign: an expense of 100 counts as 100, a credit note of 30 as -30.
 */
export const accumulationTypes = bilingual((say) => [
  { type_id: ACCUMULATION.expense, accumulation_type: say('Expense', '费用'), factor: 1, ...enabled },
  { type_id: ACCUMULATION.creditNote, accumulation_type: say('Credit Note', '红字冲减'), factor: -1, ...enabled },
]);

/**
 * Ids follow the position and rates are fractions: 13 is the fifth entry, so it gets id 725, code
 * VAT13 and rate 0.13. A new percentage belongs at the end, or the later ids shift.
 */
export const taxCodes = bilingual((say) =>
  [0, 3, 6, 9, 13].map((percent, index) => ({
    tax_code_id: 721 + index,
    tax_code: `VAT${percent}`,
    tax_name: say(`VAT ${percent}%`, `增值税 ${percent}%`),
    tax_rate: percent / 100,
    ...enabled,
  })),
);

/**
 * Fax is the one disabled type, with enabled_flag 'N', and has no constant above.
 */
export const attachmentTypes = bilingual((say) => [
  { id: ATTACHMENT_TYPE.invoice, type_name: say('Invoice', '发票'), enabled_flag: 'Y' },
  { id: ATTACHMENT_TYPE.itinerary, type_name: say('Itinerary', '行程单'), enabled_flag: 'Y' },
  { id: ATTACHMENT_TYPE.contract, type_name: say('Contract', '合同'), enabled_flag: 'Y' },
  { id: 734, type_name: say('Fax', '传真'), enabled_flag: 'N' },
]);

export const projects = bilingual((say) =>
  [
    say('Spring Trade Fair', '春季展会'),
    say('Northern Dealer Network', '北方经销网络'),
    say('Warehouse Automation', '仓库自动化'),
  ].map((project_name, index) => ({
    project_id: 741 + index,
    project_code: `PRJ-${index + 1}`,
    project_name,
    ...enabled,
  })),
);

/** More than fit on one page of a picker. */
const SUPPLIERS = 130;

/**
 * Ids run from 2001 to 2130. The first two suppliers have names of their own, and the rest are
 * numbered by position: index 2 becomes "Supplier 3" with id 2003 and code S2003.
 */
export const suppliers = bilingual((say) => {
  const named = [say('Paper Crane Office Supply', '纸鹤办公用品'), say('Riverside Hotel', '江畔酒店')];
  return times(SUPPLIERS, (index) => ({
    supplier_id: 2001 + index,
    supplier_code: `S${2001 + index}`,
    supplier_name: named[index] ?? say(`Supplier ${index + 1}`, `供应商 ${index + 1}`),
    ...enabled,
  }));
});

/**
 * accounts.ts derives account ids by adding a fixed number to the holder's id, so the ids of
 * customers, suppliers and external persons must not overlap.
 */
export const customers = bilingual((say) =>
  [say('Blue Peak Retail', '蓝峰零售'), say('Eastgate Foods', '东门食品')].map((customer_name, index) => ({
    customer_id: 751 + index,
    customer_name,
    ...enabled,
  })),
);

export const GUEST_TYPE = 1;
/**
 * Reuses the type id that the external persons below carry, so the scope and those people stay
 * matched.
 */
export const GUEST_SCOPE = { type_id: GUEST_TYPE, allow_creation_external_person: 'Y' } as const;

/**
 * Descriptions repeat the customers' names as plain text: the first person gets Blue Peak Retail,
 * the others Eastgate Foods. Renaming a customer has to be done here too.
 */
export const externalPersons = bilingual((say) =>
  [say('Nora Field', '田诺'), say('Oscar Reed', '芦奥'), say('Paula Stone', '石葆')].map((full_name, index) => ({
    id: 781 + index,
    full_name,
    type_id: GUEST_TYPE,
    description: index === 0 ? say('Blue Peak Retail', '蓝峰零售') : say('Eastgate Foods', '东门食品'),
    ...enabled,
  })),
);

/**
 * The retired level is kept in the list but disabled.
 */
export const externalPersonLevels = bilingual((say) => [
  { level_id: 1, level: 'L1', level_name: say('Staff', '员工'), enabled_flag: 'Y' },
  { level_id: 2, level: 'L2', level_name: say('Manager', '经理'), enabled_flag: 'Y' },
  { level_id: 3, level: 'L3', level_name: say('Retired', '退休'), enabled_flag: 'N' },
]);

/**
 * Ids are counted from 761 by position, so a new type goes last to keep the existing ones.
 */
export const absenceTypes = bilingual((say) =>
  [say('Annual Leave', '年假'), say('Sick Leave', '病假')].map((absence_name, index) => ({
    id: 761 + index,
    absence_name,
    ...enabled,
  })),
);
