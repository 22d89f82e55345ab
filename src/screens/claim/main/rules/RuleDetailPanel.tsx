/*
 * Lays the rule results of one level over the claim screen, with a picker for their source. It
 * keeps no state of its own: whether it is open, which level and which source all come from the
 * screen's state, which the summary row writes too. At each change the level is settled first,
 * then the results of that level, then the source within it.
 */
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { RuleResultLevel } from '@/common/enums';
import { getRuleResultsByLevel, getValidActiveLevel } from '@/common/rules/levels';
import { getValidActiveSourceKey } from '@/common/rules/sources';
import { Colors } from '@/common/theme';
import { space, surface, Text, touchTarget } from '@/components/UIComponent/foundation';
import { levelBackground, levelLook } from '@/components/UIComponent/rules/levelLook';
import { RuleResultDetailView } from '@/components/UIComponent/rules/RuleResultDetailView';
import { RuleSourcePicker } from '@/components/UIComponent/rules/RuleSourcePicker';
import { t } from '@/i18n';
import { getClaimValRuleResults } from '../facts/ruleResults';
import { useScreenChanges } from '../screen/hooks';
import type { ScreenPartProps } from '../screen/types';
import { showLineRuleResult } from './actRules';

/** The results of one level, unfolded under the summary row. */
export function RuleDetailPanel({ screen }: ScreenPartProps) {
  // The screen object stays the same while its state is replaced, so React would not notice a
  // change without this subscription.
  useScreenChanges(screen);
  const { width } = useWindowDimensions();
  const { ShowRuleDetailFlag, RuleSegmentedStatus, RuleActiveSource } = screen.state;
  // A closed panel counts as having no results, so the one check of `level` below covers both
  // cases.
  const results = ShowRuleDetailFlag ? getClaimValRuleResults(screen) : [];
  // `RuleSegmentedStatus` is the level last asked for. It may no longer fit the results, so the
  // level to draw is worked out from both, with the function that the summary row uses as well.
  const level = getValidActiveLevel(results, RuleSegmentedStatus);
  if (!level) return null;
  const shown = getRuleResultsByLevel(results, level);
  // The stored source may stem from another level or from earlier results, so it too is checked
  // against what is there now.
  const activeSource = getValidActiveSourceKey(results, level, RuleActiveSource);
  const close = () => screen.setState({ ShowRuleDetailFlag: false });

  // A tap beside the results closes the panel, on the scrim as well as on blank space in the list.
  // The inner Pressable is hidden from assistive technology, because the scrim already offers a
  // labelled close button. The list's height follows the width: 240 at a width of 400. The hint at
  // the end appears for exceptions alone.
  return (
    <View style={styles.layer}>
      <Pressable role="button" accessibilityLabel={t('button.close')} onPress={close} style={styles.scrim} />
      <View style={{ backgroundColor: levelBackground(level) }}>
        <RuleSourcePicker
          results={shown}
          level={level}
          activeSource={activeSource}
          onChange={(source) => screen.setState({ RuleActiveSource: source })}
          backgroundColor={Colors.WhiteSmoke}
        />
        <ScrollView bounces={false} style={{ height: 0.6 * width }} contentContainerStyle={styles.filling}>
          <Pressable accessible={false} tabIndex={-1} onPress={close} style={styles.filling}>
            <RuleResultDetailView
              val_rule_result={shown}
              level={level}
              activeSource={activeSource}
              isUserInteractionEnabled
              onPressLine={(result) => showLineRuleResult(screen, result)}
            />
            {level === RuleResultLevel.Exception && (
              <Text align="center" color={levelLook.exception.text} style={styles.hint}>
                {t('RuleResult.ForbiddenHint')}
              </Text>
            )}
          </Pressable>
        </ScrollView>
      </View>
    </View>
  );
}

/**
 * `filling` is set on the list's content and on the Pressable in it, so that a short list still
 * takes taps over its full height.
 */
const styles = StyleSheet.create({
  // The summary row stays free: it switches the level and closes the panel.
  layer: { position: 'absolute', top: touchTarget, left: 0, right: 0, bottom: 0 },
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: surface.scrim },
  filling: { flexGrow: 1 },
  hint: { padding: space.md },
});
