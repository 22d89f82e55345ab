/*
 * Shows matched sensitive words in a coloured box with the alert role, or nothing when there are
 * none to show. The decision affects the colours alone: a blocked text gets the danger pair, and
 * any other value, a missing one included, gets the warning pair.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Maybe } from '@contract/base';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { getFormattedSensitiveWords, SensitiveDecision } from '@/services/sending';
import { ink, radius, space, Text } from '../foundation';

interface SensitiveWordsNoticeProps {
  matchedWords?: Maybe<readonly string[]>;
  decision?: Maybe<string>;
  /**
   * Applied last, so it can override the box's own padding and background.
   */
  style?: StyleProp<ViewStyle>;
}

const BLOCKED = { color: ink.danger, backgroundColor: Colors.RuleResultExceptionBackground };
const WARNED = { color: ink.warning, backgroundColor: Colors.WarningBackground };

/** The words that the server found in a text, shown under its input. Spread a `SensitiveFinding` over it. */
export function SensitiveWordsNotice({ matchedWords, decision, style }: SensitiveWordsNoticeProps) {
  // A falsy result hides the whole box, which lets callers render the notice without checking for
  // a finding first.
  const words = getFormattedSensitiveWords(matchedWords);
  if (!words) return null;
  const { color, backgroundColor } = decision === SensitiveDecision.BLOCKED ? BLOCKED : WARNED;
  return (
    <View role="alert" style={[styles.box, { backgroundColor }, style]}>
      <Text size="caption" weight="bold" color={color}>
        {t('ApprovalSensitive.matched')}
      </Text>
      <Text size="caption" color={color}>
        {words.join('')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ box: { padding: space.sm, gap: space.xxs, borderRadius: radius.sm } });
