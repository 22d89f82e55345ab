/** The approver's two filters: by the kind of a result and by its mark. */
import type { AuditResult } from '@contract/api/approval';
import { isPresent } from '@/common/json';
import { unique } from '@/common/lists';
import { EXCEPTION_LEVEL, RuleMark } from '@/common/rules/levels';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import { ConditionTypeEnum, type FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { findText, t } from '@/i18n';
import { isApproverView, isInterruption, type AuditParams } from './readResults';

/**
 * The two codes are also part of the translation keys in columnOf, so changing one means changing
 * the texts with it.
 */
const KIND = 'approval_exception_level';
const MARK = 'mark_status';

/**
 * A level that is not listed here, such as 50, leaves an automatic or AI result without a kind.
 */
const OUTCOMES = new Map<number | undefined, string>([
  [EXCEPTION_LEVEL, 'error'],
  [1, 'warning'],
  [0, 'pass'],
]);

const MARK_STATUSES = new Map<number, string>([
  [RuleMark.Passed, 'mark_pass'],
  [RuleMark.NotPassed, 'mark_reject'],
  [RuleMark.Unmarked, 'non_mark'],
]);

/** What waits for a human judgement, and is therefore shown first. */
const KINDS_TO_JUDGE = ['system_warning', 'ai_warning', 'manual'];

/** The server says "unmarked" in three ways: -1, null and nothing. */
export const markOf = (result: AuditResult): number => result.exception_category ?? RuleMark.Unmarked;

/**
 * Manual wins over any level. Otherwise source and outcome combine: an AI result at level 1
 * becomes ai_warning, an automatic one at level 0 system_pass.
 */
function kindOf({ val_type, exception_level }: AuditResult): string | undefined {
  if (val_type === 'manual') return 'manual';
  const outcome = OUTCOMES.get(exception_level);
  if (!outcome) return undefined;
  if (val_type === 'ai') return `ai_${outcome}`;
  return val_type === 'auto' ? `system_${outcome}` : undefined;
}

const kindsIn = (results: readonly AuditResult[]) => unique(results.map(kindOf).filter(isPresent));

/**
 * Without a start, or with one that lacks this code, default_value is undefined.
 */
function columnOf(code: typeof KIND | typeof MARK, list: string[], start?: FilterResult): FilterColumn {
  return {
    code,
    type: code,
    name: t(`AiApproval.filter.${code}`),
    condition_type: ConditionTypeEnum.In,
    enabled_flag: 'Y',
    list,
    hash: Object.fromEntries(list.map((value) => [value, findText(`AiApproval.filter.${code}.${value}`)])),
    default_value: start?.[code]?.selected,
  };
}

/** An interrupted decision starts unfiltered: the usual choice could hide the very results that stopped it. */
export function readStartingFilter(results: readonly AuditResult[], params: AuditParams): FilterResult {
  if (!isApproverView(params) || isInterruption(params)) return {};
  // Starting from the kinds that occur keeps the selection within what the column offers. From
  // manual, system_error and ai_warning it takes the first and the last.
  const selected = kindsIn(results).filter((kind) => KINDS_TO_JUDGE.includes(kind));
  // With nothing to judge the filter stays empty, which shows everything instead of an empty list.
  return selected.length > 0 ? { [KIND]: { selected } } : {};
}

/** Without `start` the bar keeps what the user has chosen. */
export function readFilterColumns(
  results: readonly AuditResult[],
  params: AuditParams,
  start?: FilterResult,
): FilterColumn[] {
  if (!isApproverView(params)) return [];
  // Kinds are listed as they occur, but all three marks are listed even when no result has them,
  // because marks change while the screen is in use.
  return generateFilterColums([columnOf(KIND, kindsIn(results), start), columnOf(MARK, [...MARK_STATUSES.values()])]);
}

export function applyFilter(results: readonly AuditResult[], filter: FilterResult): AuditResult[] {
  // An empty selection admits everything, results without a kind included. As soon as something is
  // selected, a result without a value fails.
  const admits = (code: string, value: string | undefined) => {
    const selected = filter[code]?.selected ?? [];
    return selected.length === 0 || (value !== undefined && selected.includes(value));
  };
  // Both filters must admit a result; within one filter a single matching value is enough.
  return results.filter((result) => admits(KIND, kindOf(result)) && admits(MARK, MARK_STATUSES.get(markOf(result))));
}
