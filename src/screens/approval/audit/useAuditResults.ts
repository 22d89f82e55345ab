import { useRef, useState } from 'react';
import type { AuditResult } from '@contract/api/approval';
import { isYes, sameId } from '@/common/json';
import { isRuleException } from '@/common/rules/levels';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { fetchIntelligentAuditingList, getValRuleResultFeedbackList } from '@/services/api/audit';
import { showFailureOf } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { store } from '@/store';
import { readFilterColumns, readStartingFilter } from './readFilter';
import { readVisibleResults, type AuditParams, type AuditSurroundings } from './readResults';

const NOTHING_YET = { results: [], feedback: [], columns: [] };

/** Opened from a list, the screen is about another document than the store's open claim. */
function currentSurroundings({ header_id }: AuditParams): AuditSurroundings {
  const { claimHeaderReducer, globalConfigReducer, baseDataReducer } = store.getState();
  const { claim_header, document_config } = claimHeaderReducer;
  return {
    ...(sameId(claim_header.header_id, header_id)
      ? { claim: claim_header, blocks: document_config.blocks }
      : { claim: {} }),
    lineTypes: globalConfigReducer.global_line_types,
    hidesAiOfPassed: isYes(baseDataReducer.profile.company_interface?.approval_passed_for_hidden_ai_rule),
  };
}

/** The opener knows what has blocked its action, and shows it if the stored results don't hold it. */
function explainsItself(results: readonly AuditResult[], { SubmitExceptionFlag }: AuditParams): boolean {
  return SubmitExceptionFlag ? results.some(isRuleException) : results.length > 0;
}

async function fetchAudit(headerId: number) {
  const [results, feedback] = await Promise.all([
    fetchIntelligentAuditingList(headerId),
    getValRuleResultFeedbackList(headerId),
  ]);
  return { results, feedback };
}

/** The results that the user may see, with the state of the filter bar. A failed refresh leaves both as they were. */
export function useAuditResults(params: AuditParams, onNothingToShow: () => void) {
  const [filter, setFilter] = useState<FilterResult>({});
  const isFirst = useRef(true);

  const load = useLoad({
    query: params.header_id,
    busy: true,
    async load(headerId) {
      if (!headerId) return { ...NOTHING_YET, start: undefined };
      const audit = await fetchAudit(headerId);
      const results = readVisibleResults(audit.results, params, currentSurroundings(params));
      const start = isFirst.current ? readStartingFilter(results, params) : undefined;
      return { results, feedback: audit.feedback, columns: readFilterColumns(results, params, start), start };
    },
    onLoaded({ results, start }) {
      if (!explainsItself(results, params)) return onNothingToShow();
      isFirst.current = false;
      if (start) setFilter(start);
    },
  });

  return { ...(load.data ?? NOTHING_YET), load, filter, setFilter, reload: () => showFailureOf(load.reload()) };
}
