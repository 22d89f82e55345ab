/*
 * Lays a scrim over its parent, with the rule results that stopped a close and the buttons that
 * lead on from there. A single blocking result decides the whole drawer: it picks the results that
 * are listed, turns on the error details and takes away the second button. Nothing is closed here,
 * as both buttons only call back.
 */
import { StyleSheet, View } from 'react-native';
import type { RuleResult } from '@contract/rules';
import { isRuleException, isRuleWarning } from '@/common/rules/levels';
import { formatValRuleResults } from '@/common/rules/sources';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { surface } from '@/components/UIComponent/foundation';
import { RuleResultDragView } from '@/components/UIComponent/rules/RuleResultDragView';
import { t } from '@/i18n';

interface CloseResultsDrawerProps {
  results: readonly RuleResult[];
  onBack: () => void;
  onCloseAnyway: () => unknown;
}

/** What the rules said to closing a document. Warnings can be overruled; what blocks cannot. */
export function CloseResultsDrawer({ results, onBack, onCloseAnyway }: CloseResultsDrawerProps) {
  const blocked = results.some(isRuleException);
  // With one exception and two warnings, only the exception is listed; with the two warnings
  // alone, both are.
  const shown = results.filter(blocked ? isRuleException : isRuleWarning);
  const back: ActionButtonItem = {
    title: t('button.back'),
    look: 'secondary',
    testID: 'CLAIM_cancel',
    onPress: onBack,
  };
  const close: ActionButtonItem = { title: t('button.ignoreAndClose'), testID: 'CLAIM_close', onPress: onCloseAnyway };
  return (
    <View style={styles.backdrop}>
      <RuleResultDragView val_rule_result={formatValRuleResults(shown, [], [], [])} showErrorDetailFlag={blocked} />
      <ClaimActionButton actions={blocked ? [back] : [back, close]} />
    </View>
  );
}

const styles = StyleSheet.create({ backdrop: { ...StyleSheet.absoluteFill, backgroundColor: surface.scrim } });
