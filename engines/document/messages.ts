/** What the engine tells users. A label or a value is added by whoever shows the message. */
const LANGUAGES = ['en_US', 'zh_CN', 'zh_TW', 'ja_JP', 'es_ES'];

/**
 * The texts of an entry follow the order of LANGUAGES, so the Japanese one is at index 3. A new
 * language goes at the end of that list and of the entries here; inserting it elsewhere would
 * shift the others. The text of `periodTooLong` goes with the limit of 366 days in
 * `planTimeLines`, so change the two together.
 */
const MESSAGES = {
  required: ['is required', '不能为空', '不能為空', 'は必須です', 'es obligatorio'],
  invalid: ['is invalid', '无效', '無效', 'が無効です', 'no es válido'],
  lineType: [
    'Choose a line type that this document allows',
    '请选择本单据可用的行类型',
    '請選擇本單據可用的行類型',
    'この伝票で使える明細タイプを選択してください',
    'Elija un tipo de línea que este documento permita',
  ],
  noRate: [
    'There is no exchange rate for this currency',
    '该币种没有汇率',
    '該幣種沒有匯率',
    'この通貨の為替レートがありません',
    'No hay tipo de cambio para esta moneda',
  ],
  endBeforeStart: [
    'The end is before the start',
    '结束时间早于开始时间',
    '結束時間早於開始時間',
    '終了が開始より前です',
    'El fin es anterior al inicio',
  ],
  periodTooLong: [
    'The period may not be longer than a year',
    '期间不能超过一年',
    '期間不能超過一年',
    '期間は1年以内にしてください',
    'El período no puede superar un año',
  ],
  taxAboveAmount: [
    'The tax is greater than the amount',
    '税额大于金额',
    '稅額大於金額',
    '税額が金額を超えています',
    'El impuesto es mayor que el importe',
  ],
  overAllocated: [
    'More is claimed than the expense record holds',
    '报销金额超过了消费记录的金额',
    '報銷金額超過了消費記錄的金額',
    '申請額が経費記録の金額を超えています',
    'Se reclama más que el importe del gasto',
  ],
  otherCurrency: [
    'The currency differs from that of the expense record or advance',
    '币种与消费记录或借款的币种不一致',
    '幣種與消費記錄或借款的幣種不一致',
    '通貨が経費記録または仮払の通貨と異なります',
    'La moneda no coincide con la del gasto o del anticipo',
  ],
  belowZero: [
    'The amount may not be negative',
    '金额不能为负数',
    '金額不能為負數',
    '金額をマイナスにはできません',
    'El importe no puede ser negativo',
  ],
  overRepaid: [
    'More is repaid than is left of the advance',
    '还款金额超过了待核销金额',
    '還款金額超過了待核銷金額',
    '返済額が仮払残高を超えています',
    'Se devuelve más de lo que queda del anticipo',
  ],
  linesRequired: [
    'needs at least one line',
    '至少需要一行',
    '至少需要一行',
    'には1行以上必要です',
    'necesita al menos una línea',
  ],
  precedingRequired: [
    'A preceding document must be linked',
    '必须关联前序单据',
    '必須關聯前序單據',
    '先行伝票を関連付けてください',
    'Debe vincularse un documento precedente',
  ],
  nothingToLink: [
    'It has no lines that this document can take',
    '没有可关联到本单据的行',
    '沒有可關聯到本單據的行',
    'この伝票に取り込める明細がありません',
    'No tiene líneas que este documento pueda tomar',
  ],
  recordGone: [
    'The record is no longer available',
    '该记录已不可用',
    '該記錄已不可用',
    'このレコードは利用できなくなりました',
    'El registro ya no está disponible',
  ],
} as const;

/**
 * The keys come from the table itself, so a misspelt one fails to compile.
 */
export type Messages = (key: keyof typeof MESSAGES) => string;

/**
 * Binds the language once and returns the lookup, which `DocumentModel` keeps as `say`. The
 * default covers an undefined language.
 */
export function messagesIn(language = 'en_US'): Messages {
  const position = LANGUAGES.indexOf(language);
  // An unlisted language has position -1, where an array holds nothing, so the English text at
  // index 0 is used. An entry with too few texts falls back in the same way.
  return (key) => MESSAGES[key][position] ?? MESSAGES[key][0];
}
