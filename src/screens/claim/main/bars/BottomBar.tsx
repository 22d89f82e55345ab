/*
 * Draws the buttons under the claim and, while warnings await confirmation, a layer over it with
 * those warnings and its own buttons. `SubmitWarningConfirmFlag` in the screen's state switches
 * between them: the two components read it in opposite senses, so one shows while the other
 * renders null.
 */
import { StyleSheet, View } from 'react-native';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { surface } from '@/components/UIComponent/foundation';
import { RuleResultDragView } from '@/components/UIComponent/rules/RuleResultDragView';
import { getClaimValRuleResults } from '../facts/ruleResults';
import { useScreenChanges } from '../screen/hooks';
import type { Room, ScreenPartProps } from '../screen/types';
import { readBottomBar, readWarningButtons } from './readBottomBar';

function BottomBar({ screen }: ScreenPartProps) {
  useScreenChanges(screen);
  return screen.state.SubmitWarningConfirmFlag ? null : <ClaimActionButton {...readBottomBar(screen)} />;
}

/** The warnings, over the whole claim, with a bar of their own. */
function WarningSheet({ screen }: ScreenPartProps) {
  // Stays above the early return, as React needs the same hooks on each render.
  useScreenChanges(screen);
  if (!screen.state.SubmitWarningConfirmFlag) return null;
  return (
    <View style={styles.layer}>
      <RuleResultDragView val_rule_result={getClaimValRuleResults(screen)} />
      <ClaimActionButton actions={readWarningButtons(screen)} />
    </View>
  );
}

export const bottomBarRoom: Room = { BottomBar, Overlay: WarningSheet };

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: surface.scrim },
});
