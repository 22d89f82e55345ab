/*
 * Turns the raw blacklist reason into translated sections, with two yes-or-no verdicts first and
 * then the kinds of risk that have entries.
 */
import { asRecords, asText, isRecord, isYes, parseJson } from '@/common/json';
import { t, type TextKey } from '@/i18n';

/**
 * Each name is both a key of the record and the end of a translation key, so it must match both.
 * The lists are split at any whitespace, which lets one run over two lines, and their order is
 * that of the rows.
 */
const RISK_FIELDS = {
  operational_anomaly_risk: 'registration_no province in_reason in_date out_reason out_date department description',
  serious_illegal_risk: 'in_reason in_date in_department out_reason out_date out_department',
  major_tax_illegal_risk: `corporate_name tax_code org_code address responsible_person finance_officer agent property
    illegal_fact result original_link created_time updated_time occurrence_time`,
  customized_tax_blacklist: 'corporate_name tax_code description',
};

export interface ReportSection {
  title: string;
  entries: { label: string; value: string }[][];
}

export function readReport(blacklist_reason: unknown): ReportSection[] {
  const report = typeof blacklist_reason === 'string' ? parseJson(blacklist_reason) : blacklist_reason;
  if (!isRecord(report)) return [];
  // A verdict is shown even when its flag is missing, which reads as N; its title says it all, so
  // it has no entries.
  const verdicts = (['available', 'abnormal_households'] as const).map((name) => ({
    title: t(`BlacklistReason.${name}.${isYes(report[name]) ? 'Y' : 'N'}`),
    entries: [],
  }));
  const risks = Object.entries(RISK_FIELDS).map(([kind, fields]) => ({
    title: t(`VatReceiptDetail.blacklistReason.${kind}` as TextKey),
    entries: asRecords(report[kind]).map((entry) =>
      fields.split(/\s+/).map((field) => ({
        label: t(`BlacklistReason.${kind}.${field}` as TextKey),
        value: asText(entry[field]),
      })),
    ),
  }));
  return [...verdicts, ...risks.filter(({ entries }) => entries.length > 0)];
}
