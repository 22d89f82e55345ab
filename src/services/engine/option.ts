/*
 * Fills in what a run of the document engine needs beyond the caller's option. The labels are
 * looked up again on each call, so a change of language shows in the next run without a reset.
 */
import type { Maybe } from '@contract/base';
import type { DocumentLiterals, DocumentOption, EngineOption } from '@contract/engine';
import { dataEngine } from '@engines/data';
import { findText, translations } from '@/i18n';

/** The columns that the engine adds itself, whose labels only the client's texts hold. */
const ENGINE_COLUMNS: Record<keyof DocumentLiterals, string[]> = {
  headerColumns: [
    'document_num',
    'header_type_id',
    'submit_date',
    '_DE:total_cash_return',
    'day_number',
    'hour_number',
    'first_submit_date',
    'invoice_status',
    'invoice_to_person_flag',
  ],
  timeLineColumns: ['day_number', 'hour_number', 'line_date'],
  lineColumns: [
    'type_id;petty_cash;advance',
    'type_id;petty_cash_return;advance',
    'type_id;supplier_advance;advance',
    'type_id;supplier_payment;advance',
    'type_id',
    '_DE:to_return_amount;petty_cash_return;advance',
    '_DE:to_return_amount;supplier_payment;advance',
    '_DE:offset_amount;petty_cash_return;advance',
    '_DE:offset_amount;supplier_payment;advance',
    '_DE:advanced_amount',
    '_DE:cash_return',
  ],
};

/**
 * The name goes into the text key unchanged: "line_date" reads "Option.timeLineColumns.line_date",
 * so a new name needs a text under exactly that key.
 */
function labelsOf(group: keyof DocumentLiterals) {
  return Object.fromEntries(ENGINE_COLUMNS[group].map((name) => [name, findText(`Option.${group}.${name}`)]));
}

/** Adds the data engine and the texts of the current language; the caller's own fields win. */
export function completeOption(option: Maybe<DocumentOption>): EngineOption {
  // The order decides who wins: the caller's language overrides the one above the spread, while a
  // missing `dataEngine` or `literals` falls back below it. Literals are not merged, so {} means
  // no labels.
  return {
    language: translations.getLanguage(),
    ...option,
    dataEngine: option?.dataEngine ?? dataEngine,
    literals: option?.literals ?? {
      headerColumns: labelsOf('headerColumns'),
      timeLineColumns: labelsOf('timeLineColumns'),
      lineColumns: labelsOf('lineColumns'),
    },
  };
}
