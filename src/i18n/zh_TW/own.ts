/*
 * Traditional Chinese texts, typed by the English `own` table so that both hold the same keys.
 */
import type { own as english } from '../en_US/own';

/**
 * Leave `${name}` untranslated: it is looked up by name, so with the name X '搜尋${name}' becomes
 * '搜尋X'.
 */
export const own: typeof english = {
  'NotBuilt.title': '尚未開放',
  'NotBuilt.message': '此功能尚未完成。',
  'List.failed': '無法載入清單',
  'Screen.failed': '無法顯示此頁面',
  'Home.incomplete': '無法載入資料，點擊重試',
  'Link.refused': '無法開啟此連結',
  'List.retry': '重試',
  'UserInterface.TallyCraftDesk': '費用紀錄設定',
  'UserInterface.OrderMain': '訂單設定',
  'VatReceiptDetail.trips.title': '航班明細',
  'Header.settings': '設定',
  'Header.switchCompany': '切換公司',
  'Header.voiceAssistant': '語音助理',
  'Assistant.open': 'AI助理',
  'Placeholder.searchBy': '搜尋${name}',
  'Placeholder.enterNamed': '請輸入${name}',
  'RuleResult.EXPAL': '借款',
  'RuleResult.NEXPBA': '預算調整',
  'RuleResult.NEXPBT': '預算調撥',
  'workflow.checked': '已審核',
};
