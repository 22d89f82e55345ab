/*
 * Holds Japanese texts whose type is taken from the English `own`, so a key missing here fails the
 * type check. Placeholders may move with the word order, as in "${name}を入力", but their names must
 * stay.
 */
import type { own as english } from '../en_US/own';

export const own: typeof english = {
  'NotBuilt.title': 'まだご利用いただけません',
  'NotBuilt.message': 'この機能は現在準備中です。',
  'List.failed': '一覧を読み込めませんでした',
  'Screen.failed': 'このページを表示できませんでした',
  'Home.incomplete': '読み込みに失敗。タップで再試行',
  'Link.refused': 'このリンクは開けません',
  'List.retry': '再試行',
  'UserInterface.TallyCraftDesk': '経費の設定',
  'UserInterface.OrderMain': '注文の設定',
  'VatReceiptDetail.trips.title': 'フライト明細',
  'Header.settings': '設定',
  'Header.switchCompany': '会社を切り替え',
  'Header.voiceAssistant': '音声アシスタント',
  'Assistant.open': 'AIアシスタント',
  'Placeholder.searchBy': '${name}で検索',
  'Placeholder.enterNamed': '${name}を入力',
  'RuleResult.EXPAL': '仮払',
  'RuleResult.NEXPBA': '予算調整',
  'RuleResult.NEXPBT': '予算振替',
  'workflow.checked': '審査済み',
};
