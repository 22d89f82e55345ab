/*
 * Shows a blacklist report as one scrolling page. readReport turns the route's blacklist_reason
 * into titled sections, and each becomes a heading followed by a bordered box for each entry, with
 * a row for each label and value. Nothing is loaded or kept in state, and a reason that cannot be
 * read leaves the page empty.
 */
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  flexible,
  hairline,
  ink,
  isTextLarge,
  radius,
  space,
  surface,
  Text,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import type { ScreenProps } from '@/services/navigation';
import { readReport } from './readReport';

/** What is held against the seller of a receipt. */
export function BlackListReason({ params }: ScreenProps<'BlackListReason'>) {
  // Titles and labels serve as React keys, so they must differ among sections and within an entry.
  // Entries have no id, and their index will do because the list is not reordered here.
  return (
    <ScreenFrame style={styles.page}>
      <ScrollView contentContainerStyle={styles.sections}>
        {readReport(params.blacklist_reason).map(({ title, entries }) => (
          <Fragment key={title}>
            <Text role="heading" weight="bold" style={styles.heading}>
              {title}
            </Text>
            {entries.map((rows, index) => (
              <View key={index} style={styles.entry}>
                {rows.map(({ label, value }) => (
                  <View key={label} style={[styles.row, wrapsWhenLarge()]}>
                    <Text color={ink.soft} style={!isTextLarge() && styles.label}>
                      {label}
                    </Text>
                    <Text selectable align="right" style={styles.value}>
                      {value}
                    </Text>
                  </View>
                ))}
              </View>
            ))}
          </Fragment>
        ))}
      </ScrollView>
    </ScreenFrame>
  );
}

/**
 * Clipping the entry keeps its rows inside the rounded corners. The label's cap of half the width
 * is dropped for large text, where the row may wrap.
 */
const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  sections: { gap: space.sm, paddingTop: space.sm, paddingBottom: space.xxl },
  heading: { paddingHorizontal: space.lg, paddingVertical: space.md, backgroundColor: surface.page },
  entry: {
    marginHorizontal: space.lg,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: surface.border,
    borderRadius: radius.md,
  },
  row: {
    flexDirection: 'row',
    gap: space.md,
    padding: space.md,
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
  },
  label: { maxWidth: '50%' },
  value: flexible,
});
