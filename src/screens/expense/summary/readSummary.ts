/** What the engine is asked to sum up, and its answer as rows. */
import type { SummaryColumn } from '@contract/config';
import type { PivotSummary, PivotTableSetting } from '@contract/engine';
import { joinTexts, withLabel } from '@/common/format';
import { asList, asRecords, isYes } from '@/common/json';
import { t } from '@/i18n';

export interface SummaryPlan {
  dimensions: readonly SummaryColumn[];
  /** The column to group by at first; without one there is nothing to show. */
  start?: string;
  /** The columns to sum up. */
  values: readonly string[];
  /** Approvers get the amounts by line type where the document type offers no dimension. */
  isApproverDefault?: boolean;
}

export interface SummaryRow {
  type: 'header' | 'children';
  title: string;
  info: string;
}

export function readPlan(columns: readonly SummaryColumn[], isApprover = false): SummaryPlan {
  const named = columns.filter((column) => column.application_column_name);
  const dimensions = named.filter((column) => isYes(column.summary_enabled_flag));
  const first = dimensions.find((column) => isYes(column.summary_default_flag)) ?? dimensions[0];
  if (!first && isApprover) return { dimensions, start: 'type_id', values: ['claim_amount'], isApproverDefault: true };
  const values = named.filter((column) => isYes(column.summary_compute_flag));
  return {
    dimensions,
    start: first?.application_column_name,
    values: values.map((column) => column.application_column_name),
  };
}

export function pivotSettingOf(dimension: string, { values }: SummaryPlan): PivotTableSetting {
  return { row: [dimension], column: [], value: [{ key: '', aggregator: 'Count' }, ...values] };
}

export function readRows(summary: PivotSummary | undefined): SummaryRow[] {
  if (!summary) return [];
  return asRecords(summary.line.children).flatMap(({ lineHeader, value }): SummaryRow[] => {
    const results = asList(value);
    const [count] = asList(results[0]?.value);
    const info = count === undefined ? '' : withLabel(t('Summary.LineCount'), count);
    const sums = results.flatMap(({ value: texts }, index): SummaryRow[] => {
      const column = summary.header[index];
      return column?.key ? [{ type: 'children', title: column.value, info: joinTexts(asList(texts), '\n') }] : [];
    });
    return lineHeader?.value ? [{ type: 'header', title: joinTexts(lineHeader.value, ', '), info }, ...sums] : sums;
  });
}
