/** What covers the comment screen while a decision is under way or has been stopped. */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { getAdvanceBlockTitle } from '@/common/claim/documentTypes';
import { RuleResultLevel } from '@/common/enums';
import { asText } from '@/common/json';
import { getRuleResultsByLevel } from '@/common/rules/levels';
import { withLineNumbers } from '@/common/rules/lineNumbers';
import { formatValRuleResults, getValidActiveSourceKey, RuleResultSourceTypeEnum } from '@/common/rules/sources';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { asListed, readArrangement } from '@/components/UIComponent/cards/lineGroups';
import { ink, radius, space, Spinner, surface, Text } from '@/components/UIComponent/foundation';
import { levelBackground } from '@/components/UIComponent/rules/levelLook';
import { RuleResultDetailView } from '@/components/UIComponent/rules/RuleResultDetailView';
import { RuleResultDragView } from '@/components/UIComponent/rules/RuleResultDragView';
import { RuleSourcePicker } from '@/components/UIComponent/rules/RuleSourcePicker';
import { t } from '@/i18n';
import { useAppSelector, useTheme } from '@/store';
import type { RuleStop } from './sendDecision';

interface PanelProps {
  /**
   * Carries the rule results and, if they are about something other than the open claim, the
   * `document` they belong to.
   */
  stop: RuleStop;
  onClose: () => void;
}

/** A document that was never opened has not been through the engine, so its blocks go by their default titles. */
function useFormatted({ results, document }: RuleStop) {
  const open = useAppSelector((state) => state.claimHeaderReducer);
  const types = useAppSelector((state) => state.globalConfigReducer.global_header_types);
  const preferences = useAppSelector((state) => state.baseDataReducer.profile.user_interface);
  // Whether `document` is set decides three things together: the claim, the misc data for the
  // advance title and the blocks. They must stay in step, or one document's results would be named
  // by the setup of another.
  const claim = document ?? open.claim_header;
  // A claim without a type looks up 0, and no entry need be there, hence the optional access
  // below.
  const type = types.hash[claim.header_type_id ?? 0];
  const ownTitle = asText(type?.advance_block);
  const advanceTitle = getAdvanceBlockTitle(claim.internal_type, document ? {} : open.document_misc, ownTitle);
  const blocks = document ? [] : open.document_config.blocks;
  // The results first get their source names, then line numbers from the claim's lines as arranged
  // for its type and the user's preferences. A change to that arrangement can therefore change the
  // numbers shown here.
  return withLineNumbers(
    formatValRuleResults(results, claim.claim_line, claim.custom_line, blocks, advanceTitle),
    asListed(claim, readArrangement(type, preferences)),
  );
}

/** The results that block the decision. A tap beneath them closes the panel. */
export function ExceptionPanel({ stop, onClose }: PanelProps) {
  const level = RuleResultLevel.Exception;
  // Taken from the window's width, not its height: a width of 375 gives 225. The height is fixed,
  // so longer lists scroll inside it, and the space beneath is left to the Pressable that closes
  // the panel.
  const height = 0.6 * useWindowDimensions().width;
  // Results of other levels in the same stop are left out here, and the picker and the detail view
  // both work on this filtered list.
  const exceptions = getRuleResultsByLevel(useFormatted(stop), level);
  const [source, setSource] = useState<string>(RuleResultSourceTypeEnum.ALL);
  // The state holds only what the user picked. The key is worked out again from the current
  // exceptions at each render, and the picker and the detail view share it, so they agree on the
  // source.
  const activeSource = getValidActiveSourceKey(exceptions, level, source);
  return (
    <View style={styles.backdrop}>
      <RuleSourcePicker {...{ level, activeSource }} results={exceptions} onChange={setSource} />
      <View role="alert" style={{ height, backgroundColor: levelBackground(level) }}>
        <ScrollView bounces={false}>
          <RuleResultDetailView {...{ level, activeSource }} val_rule_result={exceptions} isUserInteractionEnabled />
          <Text align="center" color={ink.danger} style={styles.hint}>
            {t('RuleResult.ForbiddenHint')}
          </Text>
        </ScrollView>
      </View>
      <Pressable role="button" accessibilityLabel={t('button.close')} onPress={onClose} style={styles.fill} />
    </View>
  );
}

interface WarningPanelProps extends PanelProps {
  positive: boolean;
  /**
   * Disables both buttons while the confirmed decision is on its way, so that it is neither sent
   * twice nor cancelled halfway.
   */
  submitting: boolean;
  /**
   * The screen submits again here, this time with `true`.
   */
  onConfirm: () => unknown;
}

/** The warnings that the approver has to confirm. */
export function WarningPanel({ stop, positive, submitting: disable, onClose, onConfirm }: WarningPanelProps) {
  // Unlike the exception panel, this one passes on all the results of the stop without filtering
  // them by level.
  return (
    <View style={styles.backdrop}>
      <RuleResultDragView val_rule_result={useFormatted(stop)} />
      <ClaimActionButton
        actions={[
          { title: t('button.cancel'), look: 'secondary', disable, testID: 'ApprovalNote_cancel', onPress: onClose },
          {
            title: t('button.confirm'),
            positive,
            disable,
            testID: 'ApprovalNote_ignoreSubmit',
            onPress: onConfirm,
          },
        ]}
      />
    </View>
  );
}

/**
 * The screen draws it after the panels, so it also lies over a warning panel whose confirmation is
 * being sent.
 */
export function SubmittingMask() {
  // The spinner takes the positive colour for a negative decision too, and a plain ink if the
  // theme has none.
  const { primary } = useTheme().action.positive;
  return (
    <View style={styles.mask}>
      <View style={styles.box}>
        <Spinner size="large" color={primary || ink.normal} />
        <Text>{t('HUD.Submitting')}</Text>
      </View>
    </View>
  );
}

/**
 * The backdrop and the mask are positioned absolutely and fill the View that holds the form, not
 * the window, so they need that View to take up the page.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: surface.scrim },
  hint: { padding: space.md },
  mask: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: surface.deepScrim,
  },
  box: {
    minWidth: 132,
    alignItems: 'center',
    gap: space.md,
    padding: space.xl,
    borderRadius: radius.lg,
    backgroundColor: surface.card,
  },
});
