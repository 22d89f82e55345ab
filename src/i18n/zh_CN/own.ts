/*
 * Simplified Chinese texts under the keys of the English `own` table, whose type makes a missing
 * or extra key fail the type check.
 */
import type { own as english } from '../en_US/own';

/**
 * Single quotes keep `${name}` literal, for fillTemplate to fill later.
 */
export const own: typeof english = {
  'NotBuilt.title': '暂未开放',
  'NotBuilt.message': '此功能尚未完成。',
  'List.failed': '列表加载失败',
  'Screen.failed': '页面无法显示',
  'Home.incomplete': '数据加载失败，点击重试',
  'Link.refused': '无法打开此链接',
  'List.retry': '重试',
  'UserInterface.TallyCraftDesk': '费用记录设置',
  'UserInterface.OrderMain': '订单设置',
  'VatReceiptDetail.trips.title': '航班明细',
  'Header.settings': '设置',
  'Header.switchCompany': '切换公司',
  'Header.voiceAssistant': '语音助手',
  'Assistant.open': 'AI助手',
  'Placeholder.searchBy': '搜索${name}',
  'Placeholder.enterNamed': '请输入${name}',
  'RuleResult.EXPAL': '借款',
  'RuleResult.NEXPBA': '预算调整',
  'RuleResult.NEXPBT': '预算调拨',
  'workflow.checked': '已审核',
};
