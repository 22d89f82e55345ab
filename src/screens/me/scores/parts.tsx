/*
 * Draws the two pieces that the credit and point screens share: a coloured card with a value, a
 * line of text and an action, and a list of records under day headings. The list works for
 * different record types: it relies on the date for grouping and leaves the key and the look of a
 * row to functions from the caller. Neither piece loads data or keeps state.
 */
import type { ReactElement } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import type { ScoreEvent } from '@contract/api/me';
import { Colors } from '@/common/theme';
import {
  ink,
  radius,
  readable,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { useTheme } from '@/store';
import { readDays } from './readScores';

interface MeScoreHeaderCardProps {
  title: string;
  description: string;
  actionName: string;
  actionFunc: () => unknown;
}

export function MeScoreHeaderCard({ title, description, actionName, actionFunc }: MeScoreHeaderCardProps) {
  return (
    <View style={[styles.band, { backgroundColor: useTheme().theme.primary }]}>
      <Text weight="bold" color={ink.inverse} testID="MeScore_value" style={styles.score}>
        {title}
      </Text>
      <Text color={ink.inverse}>{description}</Text>
      <Touchable onPress={actionFunc} style={styles.action}>
        <Text size="title" weight="bold" color={readable(Colors.PointOrange)} style={styles.pill}>
          {actionName}
        </Text>
      </Touchable>
    </View>
  );
}

interface DayListProps<Event> {
  events: readonly Event[];
  /**
   * Must differ between the records of one day, since it becomes the key by which the list tells
   * its rows apart.
   */
  idOf: (event: Event) => number;
  emptyText: string;
  children: (event: Event) => ReactElement;
}

/**
 * The caller needn't sort: `readDays` orders and groups the records anew on each render. With no
 * records the notice takes the place of the whole list, so SectionList isn't mounted at all.
 */
export function DayList<Event extends ScoreEvent>({ events, idOf, emptyText, children }: DayListProps<Event>) {
  if (events.length === 0) return <NoDataBackgroundView description={emptyText} />;
  return (
    <SectionList<Event, { title: string }>
      sections={readDays(events)}
      keyExtractor={(event) => String(idOf(event))}
      renderItem={({ item }) => children(item)}
      renderSectionHeader={({ section }) => (
        <Text role="heading" weight="bold" color={ink.normal} style={styles.day}>
          {section.title}
        </Text>
      )}
      contentContainerStyle={styles.list}
    />
  );
}

/**
 * Section headings stick to the top by default on iOS, so `day` needs a background of its own or
 * rows would show through it while scrolling. In `pill`, `overflow` makes the text's background
 * follow the rounded corners.
 */
const styles = StyleSheet.create({
  band: { alignItems: 'center', gap: space.xs, padding: space.lg, paddingBottom: space.sm },
  score: { fontSize: 32, lineHeight: 40 },
  action: { minHeight: touchTarget, justifyContent: 'center' },
  pill: {
    paddingHorizontal: space.lg,
    paddingVertical: space.xs,
    overflow: 'hidden',
    borderRadius: radius.lg,
    backgroundColor: surface.card,
  },
  day: { paddingHorizontal: space.lg, paddingTop: space.md, paddingBottom: space.sm, backgroundColor: surface.page },
  list: { paddingBottom: space.xl },
});
