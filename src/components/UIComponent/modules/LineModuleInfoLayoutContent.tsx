/*
 * Draws the rows of an info layout, choosing for each cell a renderer by the cell's type. Nothing
 * at all is drawn for a missing or empty layout, so no padding or separator is left behind.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { hairline, space, Text } from '../foundation';
import type { InfoLayout, InfoLayoutCell, LineInfoLayoutTypeEnum } from './infoLayout';

const { text } = SystemTheme.m_claim_content;

function Info({ children, align }: { children: string; align?: InfoLayoutCell['align'] }) {
  return (
    <Text numberOfLines={2} color={text.primary} align={align}>
      {children}
    </Text>
  );
}

/**
 * Keyed by the cell type, so a new type fails to compile until it has a renderer here. "label"
 * joins title and value into one text, such as "City: Rome"; "default" puts the title above the
 * value and ignores `align`.
 */
const CELLS: Record<LineInfoLayoutTypeEnum, (cell: InfoLayoutCell) => ReactNode> = {
  raw: ({ info, align }) => <Info align={align}>{info}</Info>,
  label: ({ title, info, align }) => <Info align={align}>{`${title}: ${info}`}</Info>,
  default: ({ title, info }) => (
    <View style={styles.titled}>
      <View style={styles.square} />
      <Text numberOfLines={1} size="caption" color={text.secondary}>
        {title}
      </Text>
      <Info>{info}</Info>
    </View>
  ),
};

interface Props {
  infoLayout?: InfoLayout;
  withSeperateFlag?: boolean;
}

export function LineModuleInfoLayoutContent({ infoLayout, withSeperateFlag }: Props) {
  if (!infoLayout?.length) return null;
  // Cells of an unknown type are dropped, since the lookup in `CELLS` below calls its result
  // without a check.
  const rows = infoLayout.filter((row) => row.length > 0).map((row) => row.filter((cell) => cell.type in CELLS));
  return (
    <View style={[styles.grid, withSeperateFlag && styles.separated]}>
      {rows.map((row, rowIndex) => (
        <View key={rowIndex} style={styles.row}>
          {row.map((cell, index) => (
            <View key={index} style={[styles.cell, { maxWidth: `${cell.maxWidth}%` }]}>
              {CELLS[cell.type](cell)}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * Cells grow to fill their row up to their own `maxWidth`. The small square lies in the left
 * padding of `titled` and so doesn't push the text.
 */
const styles = StyleSheet.create({
  grid: { paddingTop: 6 },
  separated: { borderTopWidth: hairline, borderTopColor: text.tint },
  row: { flexDirection: 'row', paddingVertical: 6, gap: space.sm },
  cell: { flexGrow: 1, flexShrink: 1 },
  titled: { paddingLeft: space.md },
  square: { position: 'absolute', top: 7, left: 0, width: 4, height: 4, backgroundColor: text.tint },
});
