/*
 * Frames its children as one slice of a bordered box, so that stacked slices read as a single
 * card. The place of the item decides which edges are closed. The date banner stands above the row
 * and the sequence number in a gutter to the left, both outside the box.
 */
import type { ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { radius, space, surface } from '../foundation';
import { SystemStyle } from '../kit/styles';
import type { WorkflowFrame } from './multiLineTimeline';
import { OpenDateBanner, SequenceNumber } from './parts';

interface WorkflowContainerProps extends WorkflowFrame {
  children: ReactNode;
  contentBackgroundColor?: string;
}

/** The frame of one item of a multi-line route. The frames of a line join into one box. */
export function WorkflowContainer(props: WorkflowContainerProps) {
  // 'full' closes both ends, 'header' the top and 'footer' the bottom; any other place leaves just
  // the side borders, which continue those of the neighbours.
  const { borderMarginStyle: place, sequenceNum, contentBackgroundColor = surface.card } = props;
  return (
    <View>
      {props.showOpenDate && <OpenDateBanner value={props.openDateValue} />}
      <View style={styles.row}>
        <View style={styles.gutter}>
          {props.showSequenceNum && sequenceNum ? <SequenceNumber value={sequenceNum} /> : null}
        </View>
        <View
          style={[
            styles.box,
            { backgroundColor: contentBackgroundColor },
            (place === 'full' || place === 'header') && styles.opening,
            (place === 'full' || place === 'footer') && styles.closing,
            Platform.OS === 'ios' && SystemStyle.DefaultShadow,
          ]}
        >
          {props.children}
          {props.showSeparator && <View style={styles.separator} />}
        </View>
      </View>
    </View>
  );
}

/**
 * One thickness for all four sides, so the outline stays even where the slices meet.
 */
const edge = Platform.OS === 'android' ? 1.5 : 1;

/**
 * The outer margins belong to the opening and closing styles because a margin on a middle slice
 * would tear the box apart. The gutter has a fixed width, so the boxes line up with or without a
 * number.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingRight: space.lg },
  gutter: { width: 48, alignItems: 'center', paddingTop: space.lg },
  box: { flex: 1, minHeight: 40, borderLeftWidth: edge, borderRightWidth: edge, borderColor: surface.line },
  opening: {
    marginTop: space.xs,
    borderTopWidth: edge,
    borderTopLeftRadius: radius.md,
    borderTopRightRadius: radius.md,
  },
  closing: {
    marginBottom: 10,
    borderBottomWidth: edge,
    borderBottomLeftRadius: radius.md,
    borderBottomRightRadius: radius.md,
  },
  separator: { height: 1, marginHorizontal: space.md, backgroundColor: surface.line },
});
