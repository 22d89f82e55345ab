/*
 * Wraps the cells of a route editor in a scrolling page with a submit button below. The editor
 * passes its insertions in the form in which they are sent, and the same list both tells the guard
 * whether something would be lost and goes into the request.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { SubmitApproverSequence } from '@contract/workflow';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { space, surface } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useEntryGuard } from '@/services/navigation';
import { submitWithApprovers, type SubmitParams } from './actSubmit';

interface SubmissionFrameProps {
  params: SubmitParams;
  insertions: readonly SubmitApproverSequence[];
  children: ReactNode;
}

/** The cells of a route editor, above the button that submits the claim. */
export function SubmissionFrame({ params, insertions, children }: SubmissionFrameProps) {
  // An insertion that was removed again is not in the list, so it doesn't count as an entry.
  const { navigator, finish } = useEntryGuard(insertions.length > 0);
  // The submission runs inside finish, from the same hook as the guard, so that the guard knows of
  // it.
  const onPress = () => finish(() => submitWithApprovers(navigator, params, insertions));
  return (
    <ScreenFrame style={styles.page}>
      <ScrollView contentContainerStyle={styles.cells}>{children}</ScrollView>
      <ClaimActionButton actions={[{ title: t('button.submit'), testID: 'WORKFLOW_submit', onPress }]} />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card }, cells: { paddingVertical: space.sm } });
