/*
 * Draws a credit change as a pressable card: the title and an optional subtitle on the left, a
 * panel with the signed amount and the type on the right. The score alone decides the panel's
 * colours, which come from the current theme. Without a number the panel has no colour and no
 * amount but still shows the type.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { getNumberFormat } from '@/common/format';
import { ActionModule, getActionColor, SystemTheme } from '@/common/theme';
import { useTheme } from '@/store';
import { flexible, radius, space, surface, Text, Touchable, wrapsWhenLarge } from '../foundation';
import { SystemStyle } from '../kit/styles';

const { text, border } = SystemTheme.m_claim_content;

export interface CreditItemContentProps {
  /** The row's key in its list. */
  id: number;
  title?: string;
  subTitle?: string;
  adjustScore?: Maybe<number>;
  type?: string;
  /**
   * Pass a stable function: a new one on each render of the parent makes the props differ and
   * defeats the memo.
   */
  onPress?: () => unknown;
}

/** One change of the user's credit score. */
export const CreditItemContent = memo(function CreditItemContent({
  title,
  subTitle,
  adjustScore: score,
  type,
  onPress,
}: CreditItemContentProps) {
  const theme = useTheme();
  // Tests the type, not the truthiness, so that null and undefined leave the amount out while 0
  // still counts as a score.
  const hasScore = typeof score === 'number';
  // The sign is written by hand further down, so the amount goes through Math.abs to avoid a
  // second minus: -20 takes the negative colours and is built from '-' and the formatted 20.
  const colors = hasScore ? getActionColor(theme, score >= 0, true, ActionModule.CARD) : undefined;
  return (
    <Touchable
      onPress={onPress}
      pressedOpacity={0.9}
      style={[styles.card, SystemStyle.DefaultShadow, wrapsWhenLarge()]}
    >
      <View style={styles.texts}>
        <Text size="title" weight="medium" color={text.primary}>
          {title}
        </Text>
        {subTitle ? (
          <Text size="tiny" color={text.secondary}>
            {subTitle}
          </Text>
        ) : null}
      </View>
      <View style={[styles.score, { backgroundColor: colors?.backgroundColor }]}>
        {hasScore && (
          <Text size="display" weight="bold" color={colors?.color}>
            {`${score > 0 ? '+' : '-'} ${getNumberFormat(Math.abs(score))}`}
          </Text>
        )}
        <Text size="tiny" color={colors?.color}>
          {type}
        </Text>
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    marginHorizontal: space.lg,
    marginVertical: space.xs,
    padding: space.md,
    borderWidth: 1,
    borderColor: border,
    borderRadius: radius.md,
    backgroundColor: surface.card,
  },
  texts: { ...flexible, gap: space.xs },
  score: { minWidth: 88, marginLeft: 'auto', alignItems: 'center', padding: space.sm, borderRadius: radius.md },
});
