/** How grave a rule result is, and who gets to see it. */
import type { Maybe } from '@contract/base';
import type { RuleResult } from '@contract/rules';
import { RuleResultLevel } from '../enums';
import { asList } from '../json';

export type RuleResults = Maybe<readonly RuleResult[]>;

/** From this level on a result blocks. */
export const EXCEPTION_LEVEL = 99;

/** The marks that an approver gives a result (`exception_category`). */
export const RuleMark = { Unmarked: -1, Passed: 0, NotPassed: 99 } as const;

function levelOf(result: RuleResult): number {
  return result.exception_level ?? 0;
}

export function isRuleException(result: RuleResult): boolean {
  return levelOf(result) >= EXCEPTION_LEVEL;
}

export function isRuleWarning(result: RuleResult): boolean {
  return levelOf(result) > 0 && !isRuleException(result);
}

/** Passed results stay out of sight, except the items that somebody has to check by hand. */
function isRuleShown(result: RuleResult): boolean {
  return levelOf(result) > 0 || result.val_type === 'manual';
}

/** Without a level: all shown results. */
export function getRuleResultsByLevel<Result extends RuleResult>(
  results: Maybe<readonly Result[]>,
  level?: Maybe<string>,
): Result[] {
  if (level === RuleResultLevel.Exception) return (results ?? []).filter(isRuleException);
  return (results ?? []).filter(level === RuleResultLevel.Warning ? isRuleWarning : isRuleShown);
}

export function showRuleTypeSegmentControl(results: RuleResults): boolean {
  return Boolean(results?.some(isRuleException) && results.some(isRuleWarning));
}

/** The wanted level if it has results, else the gravest that has. */
export function getValidActiveLevel(results: RuleResults, wanted?: Maybe<string>): RuleResultLevel | undefined {
  const levels = [RuleResultLevel.Exception, RuleResultLevel.Warning].filter(
    (level) => getRuleResultsByLevel(results, level).length > 0,
  );
  return levels.find((level) => level === wanted) ?? levels[0];
}

/** What an approver sees (with either flag), or else the submitter. An exception is never hidden. */
export function getFormattedAIRuleResults(results: RuleResults, approve = false, approveHistory = false): RuleResult[] {
  const phase = approve || approveHistory ? 'approve' : 'submit';
  const isHidden = (result: RuleResult) =>
    (!isRuleException(result) && asList(result.exception_hide).includes(phase)) ||
    (phase === 'submit' && result.val_type === 'manual');
  return (results ?? []).filter((result) => isRuleShown(result) && !isHidden(result));
}

export function getValidAIRuleResults(results: RuleResults, hideAi = false): RuleResult[] {
  return (results ?? []).filter((result) => !hideAi || result.val_type !== 'ai');
}

function hasPassed(result: RuleResult): boolean {
  const isJudgedByMachine = Boolean(result.val_type) && result.val_type !== 'manual';
  return result.exception_category === RuleMark.Passed || (isJudgedByMachine && result.exception_level === 0);
}

export function getAiPassPercentage(results: RuleResults): string {
  if (!results?.length) return '100%';
  return `${Math.round((results.filter(hasPassed).length * 100) / results.length)}%`;
}
