/*
 * Shows the audit results of a document, filters them and lists them by rule or by group. The
 * loading hook supplies results, filter and load state; the filtered results become sections, and
 * cards act on them through the `screen` object built at each render. Feedback takes a detour:
 * `askForFeedback` sets the target, which opens the input modal, and confirming sends the text for
 * that target. Back guard, close button and bottom bar share the same `close`.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { AuditResult } from '@contract/api/approval';
import { ClaimSectionHeader } from '@/components/UIComponent/cells/ClaimSectionHeader';
import { ConditionSource } from '@/components/UIComponent/filter/columns/filterColumn';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { surface } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { ScrollProtectedSectionList } from '@/components/UIComponent/widgets/ScrollProtectedSectionList';
import { t } from '@/i18n';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useBackGuard, useHandBack, useNavigator, type ScreenProps } from '@/services/navigation';
import { usePreferences } from '@/services/preferences';
import { useAppSelector } from '@/store';
import { useToggledSet } from '../useToggledSet';
import { sendFeedback, type AuditScreen } from './actCard';
import { goBack } from './actLeave';
import { InputModal } from './InputModal';
import { InterruptionBar } from './InterruptionBar';
import { applyFilter } from './readFilter';
import { isInterruption } from './readResults';
import { readGroupSections, readRuleSections, type AuditResultSection, type AuditRow } from './readSections';
import { ResultCard } from './ResultCard';
import { useAuditResults } from './useAuditResults';

/**
 * Any other preference, or none, gives the view by group.
 */
const RULE_VIEW = 'RG';

/** What the rules and the AI have found in a document, for people to mark, explain or go past. */
export function ClaimAiApprovalScreen({ params }: ScreenProps<'ClaimAiApproval'>) {
  const navigator = useNavigator();
  const user = useAppSelector((state) => state.baseDataReducer.user_data);
  const company = useAppSelector((state) => state.baseDataReducer.profile.company_interface);
  const ownTitle = useAppSelector((state) => state.claimHeaderReducer.global_display_info['aiHelper_aiTitle']);
  const audit = useAuditResults(params, () => goBack(navigator, params, true));
  // Kept here and not in ResultList, which unmounts while there are no results, so open rules
  // survive that.
  const [expanded, toggleRule] = useToggledSet<string>();
  const [feedbackTarget, setFeedbackTarget] = useState<AuditResult>();

  // Whoever leaves before the results have loaded learns from the opener what has interrupted the action.
  const unseen = audit.results.length === 0;
  // With nothing loaded and an interrupted action the last argument is true; once results are
  // there, say three, it is false.
  const close = () => goBack(navigator, params, unseen && isInterruption(params));
  useBackGuard(close);
  useHandBack<'ClaimAiApproval'>(({ RefreshAiApprovalFlag }) => RefreshAiApprovalFlag && audit.reload());
  useReloadWhenUnsure(audit.reload);

  const screen: AuditScreen = {
    params,
    navigator,
    user,
    permission: company?.allow_approve_to_make_comments_and_marks,
    feedback: audit.feedback,
    expanded,
    toggleRule,
    reload: audit.reload,
    askForFeedback: setFeedbackTarget,
  };

  async function confirmFeedback(text: string) {
    // Closes the modal before sending. `feedbackTarget` still holds the result, since the variable
    // belongs to the render in which this function was made. The returned boolean decides whether
    // InputModal clears its text.
    setFeedbackTarget(undefined);
    return feedbackTarget ? sendFeedback(screen, feedbackTarget, text) : false;
  }

  // `unseen` counts the results before filtering, so a filter that hides them all brings the empty
  // view but doesn't take away the bar's second button. The bar stands outside Loaded and so
  // doesn't depend on what that shows.
  return (
    <ScreenFrame
      title={(params.ModalFlag && ownTitle) || undefined}
      headerLeft={params.ModalFlag && <HeaderButton title={t('button.close')} testID="GLOBAL_BACK" onPress={close} />}
      style={styles.page}
    >
      <PageFilterContainer columns={audit.columns} source={ConditionSource.ClaimAiApproval} onFilter={audit.setFilter}>
        <Loaded load={audit.load} placeholder={null}>
          {audit.results.length > 0 && (
            <ResultList screen={screen} results={applyFilter(audit.results, audit.filter)} />
          )}
        </Loaded>
      </PageFilterContainer>
      {isInterruption(params) && <InterruptionBar params={params} unseen={unseen} onBack={close} />}
      <InputModal
        isVisible={feedbackTarget !== undefined}
        title={t('AiApproval.feedback.title')}
        subTitle={t('AiApproval.feedback.hint')}
        shortcuts={([1, 2, 3] as const).map((number) => t(`AiApproval.feedback.shortcuts${number}`))}
        onClose={() => setFeedbackTarget(undefined)}
        onConfirm={confirmFeedback}
      />
    </ScreenFrame>
  );
}

function ResultList({ screen, results }: { screen: AuditScreen; results: readonly AuditResult[] }) {
  const isByRule = usePreferences()['intelligent_approval_assistant_view'] === RULE_VIEW;
  // Holds the closed groups, so groups start open. As state of this list it starts afresh whenever
  // the list mounts again.
  const [collapsed, toggleGroup] = useToggledSet<string>();
  const sections = isByRule ? readRuleSections(results, screen.expanded) : readGroupSections(results, collapsed);
  if (sections.length === 0) return <NoDataBackgroundView description={t('MSG.NoAvailableData')} />;
  // Compared by object identity, so it must come from the same `sections` the list renders. If the
  // last section has no rows, it is undefined and no card counts as last.
  const lastRow = sections.at(-1)?.data.at(-1);

  function heading({ key, title = '' }: AuditResultSection) {
    const isCollapsed = collapsed.has(key);
    const action = {
      icon: isCollapsed ? 'HeaderShow' : 'HeaderDismiss',
      label: t(isCollapsed ? 'claim.AiApproval.expand' : 'claim.AiApproval.collapse'),
      onPress: () => toggleGroup(key),
    } as const;
    return <ClaimSectionHeader title={title} action={action} />;
  }

  // The view by rule has no headings, so folding by group exists in the other view alone.
  return (
    <ScrollProtectedSectionList<AuditRow, AuditResultSection>
      sections={sections}
      extraData={sections}
      keyExtractor={(row) => row.key}
      stickySectionHeadersEnabled={false}
      renderSectionHeader={isByRule ? undefined : ({ section }) => heading(section)}
      renderItem={({ item }) => <ResultCard screen={screen} row={item} isLast={item === lastRow} />}
      style={styles.list}
    />
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card }, list: { flex: 1 } });
