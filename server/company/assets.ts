/** The company's equipment, and the document by which it is handed over. */
import type { AssetColumn } from '@contract/api/assets';
import type { DocumentColumn, DocumentTypeDefinition } from '@contract/documentTypes';
import type { Say } from '../language';
import { bilingual } from '../language';
import { GUEST_TYPE } from './accounting';
import { advanced, column, required } from './columns';
import { DEPARTMENT } from './organisation';
import { FIRST_REGISTERED } from './registers';

/**
 * Kinds of asset are numbered here and places on the next line, in two separate series.
 * ELECTRONICS and SHOWROOM therefore share a number, and only the field that holds it, type_id or
 * location_id, tells them apart.
 */
const [ELECTRONICS, FURNITURE] = [FIRST_REGISTERED, FIRST_REGISTERED + 1];
const [SHOWROOM, WAREHOUSE] = [FIRST_REGISTERED, FIRST_REGISTERED + 1];

/**
 * The attribute names tie these columns to the fields that assets fills in below, so the two
 * change together. Condition names its list outright, because column() derives lov_name only from
 * a type that starts with 'lov:'.
 */
export const assetColumns = bilingual((say): AssetColumn[] => [
  column('description', 'text', say('Description', '说明')),
  column('attribute1', 'text', say('Serial No.', '序列号')),
  column('attribute2', 'date', say('Bought On', '购入日期')),
  column('attribute3', 'amount', say('Cost', '原值')),
  column('attribute4', 'lov', say('Condition', '成色'), { lov_name: 'Asset Condition' }),
]);

export const assets = bilingual((say) => {
  const listed: [name: string, type: number, place: number, cost: number, description?: string][] = [
    [say('Laptop', '笔记本电脑'), ELECTRONICS, SHOWROOM, 6500, say('With its charger', '含充电器')],
    [say('Projector', '投影仪'), ELECTRONICS, SHOWROOM, 3200],
    [say('Monitor', '显示器'), ELECTRONICS, WAREHOUSE, 1100],
    [say('Label Printer', '标签打印机'), ELECTRONICS, WAREHOUSE, 480],
    [say('Standing Desk', '升降桌'), FURNITURE, SHOWROOM, 2400],
    [say('Display Shelf', '展示架'), FURNITURE, WAREHOUSE, 890, say('One leg is loose', '一条腿松动')],
    [say('Conference Table', '会议桌'), FURNITURE, WAREHOUSE, 5200],
  ];
  // Numbers come from the position in the list, so a row put in the middle renumbers those after
  // it. The Monitor, at index 2, gets A-3, FA2025003 and SN4713, goes to Beijing because 2 % 3 is
  // 2, and is bought on 15 March, since Date.UTC counts months from 0. 4:00 UTC is noon in China,
  // so the date there stays the 15th.
  return listed.map(([name, type_id, location_id, cost, description], index) => ({
    id: FIRST_REGISTERED + index,
    name,
    code: `A-${index + 1}`,
    asset_name: name,
    asset_code: `A-${index + 1}`,
    asset_number: `FA${2025_001 + index}`,
    asset_status: location_id === SHOWROOM ? 'in_use' : 'idle',
    owner_branch_id: index % 3 === 2 ? DEPARTMENT.beijing : DEPARTMENT.shanghai,
    type_id,
    location_id,
    description,
    attribute1: type_id === ELECTRONICS ? `SN${4711 + index}` : undefined,
    attribute2: Date.UTC(2025, index, 15, 4),
    attribute3: cost,
    attribute4: index < 4 ? 'new' : 'worn',
    enabled_flag: 'Y',
  }));
});

/**
 * Both numbers serve as custom_type_id and as sequence_num, so renumbering a block changes its
 * sequence too.
 */
export const HANDOVER_BLOCK = { assets: 101, recipients: 102 };

export function handoverBlocks(say: Say): DocumentTypeDefinition['blocks'] {
  // The order of the spreads matters: column() has already written required_flag 'N' into picked,
  // and required must come later to win.
  const block = (custom_type_id: number, title: string, picked: DocumentColumn) => ({
    name: 'custom_line' as const,
    custom_type_id,
    title,
    enabled_flag: 'Y' as const,
    sequence_num: custom_type_id,
    columns: [
      { ...picked, ...required, batch_create_flag: 'Y' as const },
      column('comments', 'text', say('Comments', '备注')),
    ],
  });
  const guests = advanced({ external_person_type: GUEST_TYPE, allow_creation_external_person: 'Y' });
  return [
    block(HANDOVER_BLOCK.assets, say('Assets', '资产'), column('asset_id', 'asset', say('Asset', '资产'))),
    block(
      HANDOVER_BLOCK.recipients,
      say('Recipients', '接收人'),
      column('external_person', 'external_person', say('Recipient', '接收人'), guests),
    ),
  ];
}

/**
 * The handover document puts this in its header, whereas driverCard is appended to the columns of
 * its lines.
 */
export const carrierLicence = (say: Say) =>
  column('business_license', 'business_license', say('Carrier’s Licence', '承运商营业执照'), { revision_flag: 'Y' });

export const driverCard = (say: Say) => column('user_id_card', 'id_card', say('Driver’s ID Card', '司机身份证'));
