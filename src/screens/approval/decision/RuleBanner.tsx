/*
 * Draws a pressable strip with the messages of the rule results, one to a line and cut off after
 * five lines. Pressing it closes the keyboard and opens a native info picker, whose text is made
 * from the full results and not from the messages on the strip.
 */
import { Keyboard, StyleSheet } from 'react-native';
import type { RuleResult } from '@contract/rules';
import { unique } from '@/common/lists';
import { generateApprovalSummary } from '@/common/rules/summary';
import { Colors } from '@/common/theme';
import { Icon, ink, space, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { _ShowNativePicker_ } from '@/services/host/pickers';

/** What the rules found in the document, as a last reminder above the comment. A tap shows all of it. */
export function RuleBanner({ results }: { results: readonly RuleResult[] | undefined }) {
  if (!results?.length) return null;
  // Results whose message is missing or blank drop out before repeats are removed, so "A", " " and
  // "A" leave a single line "A".
  const messages = unique(results.map((result) => result.exception_message).filter((message) => message?.trim()));

  function showAll() {
    Keyboard.dismiss();
    const info = generateApprovalSummary(results);
    _ShowNativePicker_('', 'pop_info', 'pop_info', { title: t('RuleResult.WARNING'), info });
  }

  return (
    <Touchable onPress={showAll} style={styles.banner}>
      <Icon name="RuleResultWarnIcon" size={17} />
      <Text numberOfLines={5} size="caption" color={ink.warning} style={styles.messages}>
        {messages.join('\n')}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  banner: {
    minHeight: touchTarget,
    flexDirection: 'row',
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    backgroundColor: Colors.WarningBackground,
  },
  messages: { flex: 1 },
});
