/*
 * Lays out a note as a coloured panel: an icon, the text in the remaining width and, if a handler
 * is given, a round close button.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { Icon, ink, radius, space, Text, Touchable, touchTarget } from '../foundation';

export interface DocumentRuleResultCellProps {
  description: string;
  /** Adds a close button. The banner doesn't hide itself. */
  dismissHandler?: () => unknown;
}

/** A banner with a note on the document or on one of its lines. */
export function DocumentRuleResultCell({ description, dismissHandler }: DocumentRuleResultCellProps) {
  return (
    <View role="note" style={styles.panel}>
      <Icon name="RuleReusltDescription" size={16} style={styles.icon} />
      <Text style={styles.text}>{description}</Text>
      {dismissHandler && (
        <Touchable accessibilityLabel={t('button.close')} onPress={dismissHandler} style={styles.close}>
          <View style={styles.disc}>
            <Icon name="ActionClose" size={12} color={ink.inverse} />
          </View>
        </Touchable>
      )}
    </View>
  );
}

/**
 * The close button's negative margin equals the panel's padding, so its touch target reaches the
 * panel's edges. If the target were 44 and the padding 12, the button would take only 44 - 24 = 20
 * of the content's height, and a short note would stay low.
 */
const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    gap: space.sm,
    marginHorizontal: space.lg,
    marginVertical: space.sm,
    padding: space.md,
    borderRadius: radius.md,
    backgroundColor: Colors.DefaultActionBackground,
  },
  icon: { marginTop: space.xxs },
  text: { flex: 1 },
  close: { width: touchTarget, height: touchTarget, margin: -space.md, alignItems: 'center', justifyContent: 'center' },
  disc: { padding: space.xxs, borderRadius: radius.round, backgroundColor: Colors.DefaultGray },
});
