/*
 * Lays out a whole card: the colored head with icon and header, then a body with optional figures,
 * the info layout and a row of count badges. The head is left to LineModuleContainer and the grid
 * to LineModuleInfoLayoutContent; this code decides which separators and paddings appear,
 * depending on which parts have content.
 */
import type { ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import type { LineBadge } from '@/common/claim/lineBadges';
import type { IconName } from '@/common/icons';
import { SystemTheme } from '@/common/theme';
import { hairline, Icon, radius, space, surface, Text } from '../foundation';
import { SystemStyle } from '../kit/styles';
import type { InfoLayout } from './infoLayout';
import { LineModuleContainer } from './LineModuleContainer';
import { LineModuleInfoLayoutContent } from './LineModuleInfoLayoutContent';
import type { ModuleTheme } from './moduleLineProps';

const { text, border } = SystemTheme.m_claim_content;

/** What lifts a card off the page: a shadow on iOS, a wider border on Android. */
export const cardEdge = [
  { borderColor: border, borderWidth: Platform.OS === 'android' ? 1.5 : hairline },
  Platform.OS === 'ios' && SystemStyle.DefaultShadow,
];

interface ModuleCardProps {
  validFlag?: boolean;
  /**
   * The icon takes its color straight from here, while the container switches to the invalid
   * colors by itself. For an invalid line the caller therefore passes the invalid theme, or the
   * icon would differ from its frame.
   */
  colorTheme: ModuleTheme;
  headerTitle?: string;
  icon: IconName;
  /** Stands beside the icon. */
  header: ReactNode;
  /** Stands between the head and the info layout, which is then ruled off. */
  figures?: ReactNode;
  infoLayout?: InfoLayout;
  countInfo?: LineBadge[];
  onPressDelete?: () => void;
}

/** What the cards of time, custom and budget lines share. */
export function ModuleCard({ icon, header, figures, infoLayout = [], countInfo = [], ...frame }: ModuleCardProps) {
  // These two flags drive the spacing: the body gets bottom padding when either holds, and the
  // dashed rule above the badges needs both, as there would be nothing to divide otherwise.
  const hasInfo = infoLayout.length > 0;
  const hasCounts = countInfo.length > 0;
  // Two nested views are needed because `overflow: 'hidden'` on the outer one would cut off the
  // iOS shadow. The outer view carries edge and shadow, the inner one clips the colored head to
  // the rounded corners. The badges are keyed by `type`, so types within one card have to differ.
  return (
    <View style={[styles.surface, cardEdge]}>
      <View style={styles.clip}>
        <LineModuleContainer {...frame}>
          <View style={styles.header}>
            <Icon name={icon} size={36} color={frame.colorTheme.primary} />
            {header}
          </View>
        </LineModuleContainer>
        <View style={[styles.body, (hasInfo || hasCounts) && styles.closed]}>
          {figures}
          <LineModuleInfoLayoutContent infoLayout={infoLayout} withSeperateFlag={Boolean(figures)} />
          {hasCounts && (
            <View style={[styles.counts, hasInfo && styles.dashed]}>
              {countInfo.map(({ type, typeUrl, count }) => (
                <View key={type} style={styles.count}>
                  <Icon name={typeUrl} size={12} />
                  <Text size="caption" color={text.primary}>
                    {count}
                  </Text>
                </View>
              ))}
            </View>
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  surface: { marginHorizontal: space.lg, marginVertical: 6, borderRadius: radius.md, backgroundColor: surface.card },
  clip: {
    overflow: 'hidden',
    borderRadius: radius.md,
    borderWidth: hairline,
    borderColor: SystemTheme.m_claim_content_invalid.background,
  },
  header: { minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: space.md, paddingHorizontal: space.lg },
  body: { paddingHorizontal: space.lg },
  closed: { paddingBottom: space.md },
  counts: { flexDirection: 'row', justifyContent: 'flex-end', gap: space.md, paddingTop: space.sm },
  dashed: { borderTopWidth: hairline, borderTopColor: text.tint, borderStyle: 'dashed' },
  count: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
});
