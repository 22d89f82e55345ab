/** The short lists behind the rarer kinds of column, by value type. */
import { keyFieldOf } from '@engines/data/keyFields';
import { bilingual } from '../language';

/** The id of the first record of each register. */
export const FIRST_REGISTERED = 801;
const YEAR = 2025;

/** Records that are a name and a number, and a code where `prefix` is given. */
function register(type: string, nameField: string, names: string[], code?: [field: string, prefix: string]) {
  const records = names.map((name, index) => ({
    [keyFieldOf(type)]: FIRST_REGISTERED + index,
    [nameField]: name,
    ...(code && { [code[0]]: `${code[1]}${index + 1}` }),
    enabled_flag: 'Y',
  }));
  return { [type]: records };
}

/** A year and its quarters; only the quarters can be picked. */
const periods = [
  { period_id: YEAR, period_name: `${YEAR}`, enabled_flag: 'Y' },
  ...[1, 2, 3, 4].map((quarter) => ({
    period_id: YEAR * 10 + quarter,
    period_name: `${YEAR}-Q${quarter}`,
    parent_id: YEAR,
    enabled_flag: 'Y',
  })),
];

export const registers = bilingual<Record<string, object[]>>((say) => ({
  ...register('asset_type', 'type_name', [say('Electronics', '电子设备'), say('Furniture', '家具')]),
  ...register('asset_location', 'location_name', [say('Showroom', '展厅'), say('Warehouse', '仓库')]),
  ...register('lease_asset', 'asset_name', [say('Delivery Van', '配送车')], ['asset_code', 'L-']),
  ...register('budget_account', 'budget_name', [say('Travel', '差旅费'), say('Marketing', '市场费')]),
  ...register('cashflow_item', 'cashflow_item_name', [say('Operations', '经营活动'), say('Investment', '投资活动')]),
  ...register('cost_element', 'cost_element_name', [say('Overheads', '间接费用')]),
  ...register('gl_account', 'account_name', [say('Selling Costs', '销售费用')], ['account_code', '660']),
  ...register(
    'material',
    'material_name',
    [say('Copy Paper', '复印纸'), say('Toner', '硒鼓')],
    ['material_code', 'M-'],
  ),
  ...register('product', 'product_name', [say('Desk Lamp', '台灯'), say('Floor Lamp', '落地灯')]),
  ...register('unit', 'unit_name', [say('Each', '件'), say('Box', '箱')]),
  gl_period: periods,
  pay_period: periods.slice(1),
  commodity_tax_code: [{ code: '3070402', name: say('Accommodation', '住宿服务'), enabled_flag: 'Y' }],
  res_platform: [{ source: 'travel_desk', source_meaning: say('Travel Desk', '商旅预订'), enabled_flag: 'Y' }],
  tmc_product: [
    { source_type: 'flight', source_type_meaning: say('Flights', '机票'), enabled_flag: 'Y' },
    { source_type: 'hotel', source_type_meaning: say('Hotels', '酒店'), enabled_flag: 'Y' },
  ],
}));
