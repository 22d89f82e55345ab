/*
 * Supplies the readable meanings behind stored codes, in the language of the caller. Choice lists
 * are found by name and then by code, so a column that names a list, such as 'Train Class',
 * depends on the exact spelling of the key, including spaces and capitals. Statuses of documents
 * and of route nodes have tables of their own. JavaScript puts whole-number keys first and in
 * rising order, so 'Train Class' is listed as 1, 2, B although 2 is written first; codes such as
 * '01' keep the order in which they stand.
 */
import type { ClaimStatus } from '@contract/claim';
import type { Say } from '../language';
import { bilingual } from '../language';

/** Code to meaning, by the name of the list ("lov:Flight Class"). */
export const valueLists = bilingual<Record<string, Record<string, string>>>((say) => ({
  'Workflow Step': {
    manager: say('Manager Approval', '主管审批'),
    general_manager: say('General Manager Approval', '总经理审批'),
    finance: say('Finance Review', '财务审核'),
    opinion: say('Opinion', '征求意见'),
    copy: say('Copy', '抄送'),
  },
  'Workflow Error Code': { no_approver: say('No approver found', '未找到审批人') },
  'Delivery Status': {
    pending: say('Not Sent', '待投递'),
    delivered: say('Sent', '已投递'),
    received: say('Received', '已签收'),
    rejected: say('Returned', '已退回'),
  },
  'Asset Status': { in_use: say('In Use', '使用中'), idle: say('Idle', '闲置') },
  'Asset Condition': { new: say('As New', '全新'), worn: say('Worn', '磨损') },
  'Flight Class': {
    Y: say('Economy', '经济舱'),
    C: say('Business', '公务舱'),
    F: say('First', '头等舱'),
  },
  'Train Class': {
    2: say('Second Class', '二等座'),
    1: say('First Class', '一等座'),
    B: say('Business Class', '商务座'),
  },
  'Ship Class': { 2: say('Second Class', '二等舱'), 1: say('First Class', '一等舱') },
  'Trip Purpose': {
    customer: say('Customer Visit', '客户拜访'),
    fair: say('Trade Fair', '展会'),
    training: say('Training', '培训'),
    internal: say('Internal Meeting', '内部会议'),
  },
  'User Card': {
    id_card: say('ID Card', '身份证'),
    passport: say('Passport', '护照'),
    permit: say('Travel Permit', '通行证'),
  },
  'payment type': { transfer: say('Transfer', '转账'), cheque: say('Cheque', '支票'), draft: say('Draft', '汇票') },
  'Transaction Flag': { '01': say('Received', '收款'), '02': say('Paid', '付款') },
  'Transaction Type': {
    '01': say('Bank Transfer', '银行转账'),
    '02': say('Cash', '现金'),
    '03': say('Bank Bill', '银行承兑汇票'),
    '04': say('Trade Bill', '商业承兑汇票'),
  },
  'Meal Kind': {
    breakfast: say('Breakfast', '早餐'),
    lunch: say('Lunch', '午餐'),
    dinner: say('Dinner', '晚餐'),
  },
}));

/**
 * The type demands a meaning for each `ClaimStatus`, so a status added to the contract does not
 * compile until it is named here. Labels need not resemble their codes: `completed` reads "Paid"
 * and `cancelled` reads "Deleted".
 */
export const statusMeanings = bilingual((say: Say): Record<ClaimStatus, string> => ({
  incomplete: say('Draft', '未提交'),
  withdrawed: say('Withdrawn', '已撤回'),
  rejected: say('Rejected', '已驳回'),
  submitted: say('In Approval', '审批中'),
  preapproved: say('Pre-approved', '预审通过'),
  checked: say('Checked', '已审核'),
  approved: say('Approved', '已批准'),
  completed: say('Paid', '已付款'),
  closed: say('Closed', '已关闭'),
  cancelled: say('Deleted', '已删除'),
}));

/**
 * Keyed by plain strings, so the compiler does not notice a missing status here as it does for
 * documents.
 */
export const nodeStatusMeanings = bilingual<Record<string, string>>((say) => ({
  approving: say('Approving', '审批中'),
  commenting: say('Commenting', '待评论'),
  copied: say('Copied', '已抄送'),
  modifying: say('To Be Modified', '待修改'),
  answering: say('Awaiting Answer', '待回复'),
  answered: say('Answered', '已回复'),
}));
