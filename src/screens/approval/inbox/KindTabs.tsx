/*
 * Draws a row of equally wide tabs, one for each value of ApprovalType, with a count badge beside
 * each label. The component keeps no state: the parent passes the shown kind and the counts, and a
 * press only reports the tab's kind through `onPick`. The highlight therefore moves when the
 * parent passes a new `shown`, not on the press itself.
 */
import { StyleSheet, View } from 'react-native';
import type { InboxKind } from '@contract/api/approval';
import { ApprovalType } from '@/common/enums';
import { getFormattedBadge } from '@/common/format';
import { hairline, ink, radius, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';

const TypeItemHeight = 48;

interface KindTabsProps {
  shown: InboxKind;
  counts: Partial<Record<InboxKind, number>>;
  onPick: (kind: InboxKind) => void;
}

export function KindTabs({ shown, counts, onPick }: KindTabsProps) {
  const { primary } = useTheme().theme;
  return (
    <View role="tablist" style={styles.row}>
      {Object.values(ApprovalType).map((kind) => {
        const active = kind === shown;
        // `counts` is partial, so a kind without a count reads as 0 and gets the faint badge; a
        // count above 0 turns the badge to the danger colour.
        const count = counts[kind] ?? 0;
        return (
          <Touchable
            key={kind}
            role="tab"
            aria-selected={active}
            testID={`Segment_item_${kind}`}
            onPress={() => onPick(kind)}
            style={styles.tab}
          >
            <Text numberOfLines={1} weight={active ? 'bold' : 'regular'} color={active ? primary : ink.soft}>
              {t(`Approval.status.${kind}`)}
            </Text>
            <View style={[styles.badge, { backgroundColor: count > 0 ? ink.danger : ink.faint }]}>
              <Text size="tiny" weight="medium" align="center" color={ink.inverse}>
                {getFormattedBadge(count, true)}
              </Text>
            </View>
            {active && <View style={[styles.line, { backgroundColor: primary }]} />}
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * The active tab's line is positioned absolutely at the bottom of the tab, so it takes no room
 * from the label and the badge.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
    backgroundColor: surface.card,
  },
  tab: {
    flex: 1,
    height: TypeItemHeight,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xxs,
  },
  badge: { minWidth: 14, marginBottom: space.lg, paddingHorizontal: space.xs, borderRadius: radius.round },
  line: { position: 'absolute', left: space.xxl, right: space.xxl, bottom: 0, height: 2, borderRadius: 1 },
});
