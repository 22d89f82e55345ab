import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { AuditFeedback, AuditResult } from '@contract/api/approval';
import { asRecords, isYes, sameId } from '@/common/json';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { fetchIntelligentAuditingList, getValRuleResultFeedbackList } from '@/services/api/audit';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { store } from '@/store';
import { readFilterColumns, readStartingFilter } from './readFilter';
import { readVisibleResults, type AuditParams, type AuditSurroundings } from './readResults';

interface Loaded {
  results: AuditResult[];
  feedback: AuditFeedback[];
  columns: FilterColumn[];
}

const NOTHING_YET: Loaded = { results: [], feedback: [], columns: [] };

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

async function fetchAudit(headerId: number) {
  const [results, feedback] = await Promise.all([
    fetchIntelligentAuditingList(headerId),
    getValRuleResultFeedbackList(headerId),
  ]);
  return { results: asRecords(results.data?.data), feedback: asRecords(feedback.data?.data) };
}

/**
 * The results that the user may see, with the state of the filter bar. A failed load leaves both as they were;
 * `failed` says that there is nothing to show because of it.
 */
export function useAuditResults(params: AuditParams, onNothingToShow: () => void) {
  const [loaded, setLoaded] = useState(NOTHING_YET);
  const [filter, setFilter] = useState<FilterResult>({});
  const [hasFailed, setHasFailed] = useState(false);
  const latestLoad = useRef(0);

  const isFirst = loaded === NOTHING_YET;

  function show(audit: Omit<Loaded, 'columns'>): void {
    const results = readVisibleResults(audit.results, params, currentSurroundings(params));
    if (results.length === 0) return onNothingToShow();
    const start = isFirst ? readStartingFilter(results, params) : undefined;
    if (start) setFilter(start);
    setLoaded({ results, feedback: audit.feedback, columns: readFilterColumns(results, params, start) });
  }

  function showFailure(failure: unknown): void {
    setHasFailed(true);
    _NetworkError_(failure);
  }

  function load(): void {
    if (!params.header_id) return onNothingToShow();
    const thisLoad = ++latestLoad.current;
    // An overtaken answer would bring back marks that have been changed since.
    withBusy(fetchAudit(params.header_id)).then((audit) => thisLoad === latestLoad.current && show(audit), showFailure);
  }

  const loadFirst = useEffectEvent(load);
  useEffect(() => loadFirst(), []);

  return { ...loaded, failed: hasFailed && isFirst, filter, setFilter, reload: load };
}
