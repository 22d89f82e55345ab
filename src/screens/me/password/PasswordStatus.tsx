import { StyleSheet, View } from 'react-native';
import { ink, radius, readable, space, surface, Text } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { readScore, type checkPassword } from './readPassword';

interface PasswordStatusProps {
  rules: ReturnType<typeof checkPassword>;
  /** None until the estimator has loaded. */
  score: number | undefined;
}

export function PasswordStatus({ rules, score }: PasswordStatusProps) {
  return (
    <View style={styles.block}>
      {rules.map(({ result, title }) => (
        <View key={title} style={styles.rule}>
          <Text color={result ? ink.success : ink.danger}>{result ? '✔\uFE0F' : '✖\uFE0F'}</Text>
          <Text color={result ? ink.success : ink.danger} style={styles.grow}>
            {title}
          </Text>
        </View>
      ))}
      {score !== undefined && <StrengthBar {...readScore(score)} />}
    </View>
  );
}

function StrengthBar({ text, color, width }: ReturnType<typeof readScore>) {
  return (
    <View style={styles.strength}>
      <View style={[styles.grow, styles.bar, { backgroundColor: surface.border }]}>
        <View style={[styles.bar, { width, backgroundColor: color }]} />
      </View>
      <Text weight="medium" color={readable(color)} testID="MePassword_score" style={styles.verdict}>
        {t(text)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { padding: space.lg, gap: space.xs },
  rule: { flexDirection: 'row', gap: space.sm },
  grow: { flex: 1 },
  strength: { flexDirection: 'row', alignItems: 'center', gap: space.md, paddingTop: space.sm },
  bar: { height: 8, borderRadius: radius.round },
  verdict: { minWidth: 64 },
});
