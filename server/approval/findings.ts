/** Runs the company's rules over a document and keeps what they find. */
import type { RuleResult } from '@contract/rules';
import { nameOf } from '../company/people';
import type { Occasion, Rule } from '../company/rules';
import { LEVEL, rules } from '../company/rules';
import type { Finding, RuleEvent, StoredDocument } from '../documents/document';
import type { Language } from '../language';
import type { State } from '../state';

/**
 * Submitting and changing share one occasion, so the findings of a run after changes take the
 * place of those from the submission.
 */
const OCCASIONS: Record<RuleEvent, Occasion> = {
  expsubmitted: 'submission',
  expmodifying: 'submission',
  expapproved: 'approval',
  expclosed: 'closing',
};

export const MARK = { passed: 0, notPassed: 99, none: -1 };

/**
 * Asks a rule about the header and about each claim line. A rule may lack either function or
 * return undefined, and both mean that it has nothing to say, so no finding arises. A missing
 * line_id is turned into undefined, since runRules compares it strictly.
 */
function judge(rule: Rule, { content }: StoredDocument) {
  const verdicts = [
    { line_id: undefined, level: rule.header?.(content) },
    ...(content.claim_line ?? []).map((line) => ({
      line_id: line.line_id ?? undefined,
      level: rule.line?.(line, content),
    })),
  ];
  return verdicts.flatMap(({ line_id, level }) => (level === undefined ? [] : { line_id, level }));
}

export const findingsOn = (document: StoredDocument, occasion: Occasion) =>
  document.findings.filter(({ rule_event }) => OCCASIONS[rule_event] === occasion);

/** A finding that stands as it stood keeps its id, its mark and its notes. */
export function runRules(state: State, document: StoredDocument, event: RuleEvent): Finding[] {
  const occasion = OCCASIONS[event];
  const earlier = findingsOn(document, occasion);
  // With no switch on at all, only the rules of type auto are run.
  const assisted = state.settings.switches.length > 0;
  // The English list serves for judging whatever the reader's language is; presentFindings later
  // looks up the wording by rule_id.
  const findings = rules.en
    .filter((rule) => rule.occasion === occasion && (assisted || rule.val_type === 'auto'))
    .flatMap((rule) =>
      judge(rule, document).map(({ line_id, level }): Finding => {
        const { rule_id } = rule;
        // The level is part of the match. A warning that has become blocking is a new finding with
        // a fresh id and without the earlier records and feedback.
        const same = earlier.find((old) => old.rule_id === rule_id && old.line_id === line_id && old.level === level);
        const kept = same ?? { result_id: state.newId('result'), records: [], feedback: [] };
        // What is kept comes first in the spread, so a finding from expsubmitted that still stands
        // carries expmodifying after a run for that event.
        return { ...kept, rule_id, rule_event: event, line_id, level };
      }),
    );
  // Replaces the findings of this occasion only. Those that no longer arise disappear, while
  // findings of the other occasions stay.
  document.findings = [...document.findings.filter((old) => !earlier.includes(old)), ...findings];
  return findings;
}

export function stops(findings: readonly Finding[], ignoreWarnings: boolean): boolean {
  const threshold = ignoreWarnings ? LEVEL.blocking : LEVEL.warning;
  return findings.some(({ level }) => level >= threshold);
}

export function presentFindings(
  document: StoredDocument,
  findings: readonly Finding[],
  language: Language,
): RuleResult[] {
  return findings.map(({ result_id, rule_id, rule_event, line_id, level, mark, records }) => {
    // A stored finding may name a rule that the list does not contain. Its name, type and message
    // are then undefined, and the rest is still shown.
    const rule = rules[language].find((known) => known.rule_id === rule_id);
    return {
      result_id,
      rule_id,
      ai_rule_id: rule?.val_type === 'ai' ? 1 : undefined,
      rule_name: rule?.rule_name,
      rule_event,
      val_type: rule?.val_type,
      document_id: document.document_id,
      source: line_id === undefined ? 'EXP' : 'EXPL',
      source_id: line_id,
      exception_level: level,
      exception_message: rule?.message(level),
      exception_category: mark,
      operation_record_list: records.map((record) => ({
        ...record,
        operator: nameOf(record.created_by, language),
      })),
    };
  });
}
