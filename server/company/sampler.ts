/** A column of each kind that the ordinary document types have no use for, so that all of them can be tried. */
import type { DocumentColumn } from '@contract/documentTypes';
import type { Say } from '../language';
import { column, readOnly } from './columns';
import { DEPARTMENT } from './organisation';
import { FIRST_REGISTERED } from './registers';

/**
 * The order matters: a label is spread straight into `say`, which takes English first and Chinese
 * second.
 */
type Label = [english: string, chinese: string];

/**
 * Each key does two jobs in `samplerColumns`: it is the column's type and, after `sample_`, its
 * field name. So `phone` becomes the column `sample_phone` of type `phone`. A kind belongs either
 * here or in `givenValues`; in both, it would yield two columns of the same name. The order of the
 * entries is the order of the columns.
 */
const ENTERED: Record<string, Label> = {
  user_account: ['Payee Account', '收款账户'],
  customer_account: ['Customer Account', '客户账户'],
  delivery_branch_account: ['Branch Account', '公司账户'],
  external_person: ['Guest', '来宾'],
  external_person_account: ['Guest Account', '来宾账户'],
  customized_account: ['Other Account', '其他账户'],
  pay_object: ['Pay To', '付款对象'],
  pay_period: ['Pay Period', '付款期间'],
  gl_period: ['Accounting Period', '会计期间'],
  gl_account: ['Ledger Account', '会计科目'],
  budget_account: ['Budget Account', '预算科目'],
  cashflow_item: ['Cash Flow Item', '现金流量项'],
  asset: ['Asset', '资产'],
  asset_type: ['Kind of Asset', '资产类别'],
  asset_location: ['Asset Location', '存放地点'],
  lease_asset: ['Leased Asset', '租赁资产'],
  material: ['Material', '物料'],
  product: ['Product', '产品'],
  unit: ['Unit', '单位'],
  commodity_tax_code: ['Commodity Tax Code', '税收分类编码'],
  invoice_type: ['Kind of Invoice', '发票类型'],
  position: ['Position', '岗位'],
  phone: ['Telephone', '电话'],
  trip_type: ['One Way or Return', '行程类型'],
  res_platform: ['Booking Platform', '预订平台'],
  tmc_product: ['To Be Booked', '预订产品'],
};

/**
 * The part of the link that is the same in both languages. `givenValues` adds the text and stores
 * the whole as a JSON string, not as an object, so the column's default has to be parsed before
 * its `uri` can be read.
 */
const POLICY_LINK = { uri: 'pages/travel-policy', credit_flag: 'Y' };

/** The client has no picker for these; they show what the company has set. */
const givenValues = (say: Say): Record<string, [...Label, value: unknown]> => ({
  budget_types: ['Kind of Budget', '预算类型', say('Yearly', '年度')],
  flight_type: ['Kind of Flight', '航班类型', say('Domestic', '国内')],
  cost_element: ['Cost Element', '成本要素', FIRST_REGISTERED],
  departments: ['Departments', '相关部门', [DEPARTMENT.sales]],
  positions: ['Positions', '相关岗位', say('Accountant', '会计')],
  destination_cities: ['Cities', '相关城市', say('Beijing', '北京')],
  function_currency: ['Ledger Currency', '本位币', 'CNY'],
  status: ['Starts As', '初始状态', 'incomplete'],
  invoicing_status: ['Invoicing', '开票状态', 1],
  external_uri: ['Policy', '制度', JSON.stringify({ ...POLICY_LINK, text: say('Travel policy', '差旅制度') })],
});

/**
 * Joins three groups: kinds that the user fills in, a few that need a fixed name or extra options
 * and so cannot come from the table, and read-only ones that carry their value as `default_value`.
 * Labels are resolved here, so the result belongs to one language and is built anew on each call.
 */
export function samplerColumns(say: Say): DocumentColumn[] {
  return [
    ...Object.entries(ENTERED).map(([type, label]) => column(`sample_${type}`, type, say(...label))),
    // The name of such a column says which credential it holds.
    column('user_id_card', 'id_card', say('Identity Card', '身份证')),
    column('business_license', 'business_license', say('Business Licence', '营业执照')),
    column('sample_lov', 'lov', say('Purpose', '出差目的'), { lov_name: 'Trip Purpose' }),
    column('sample_button', 'button', say('Look Up', '查询')),
    column('sample_text', 'text', say('Reference', '参考信息'), {
      button_enabled: 'Y',
      button_name: say('Copy', '复制'),
      button_func: 'header.description',
    }),
    ...Object.entries(givenValues(say)).map(([type, [english, chinese, default_value]]) =>
      column(`sample_${type}`, type, say(english, chinese), readOnly, { default_value }),
    ),
  ];
}
