/*
 * Holds style sheets shared by several components, built from the foundation's sizes and colours.
 * Plain objects such as `box` and `separator` are spread into several entries, so one edit to them
 * changes every entry that includes them.
 */
import { StyleSheet } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { font, ink, radius, space, surface, touchTarget } from '../foundation';

/**
 * Read once when the module loads, so these two colours are fixed from then on.
 */
const { shadow, border } = SystemTheme.m_claim_content;

export const SystemStyle = StyleSheet.create({
  DefaultShadow: { boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.04)' },
  BottomActionShadow: { boxShadow: `0px -5px 3px ${shadow}`, paddingTop: 1.5, backgroundColor: border },
  CardBottomActionItem: {
    minWidth: 64,
    minHeight: 32,
    paddingHorizontal: space.md,
    paddingVertical: space.xxs,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

/**
 * `as const` keeps "center" a literal type; widened to `string`, it would not fit the style types
 * after the spread. The value column has `flex: 1` and takes the width the title leaves.
 */
const columnText = { ...font.body, color: ink.strong, alignSelf: 'center', marginVertical: space.sm } as const;

/** @public */
export const TextStyles = StyleSheet.create({
  columnTitle: { ...columnText, textAlign: 'left', marginLeft: space.lg, marginRight: space.md },
  columnValue: { ...columnText, textAlign: 'right', flex: 1, marginRight: space.lg },
});

/**
 * Gives `ContentBorder` and `SelectBorder` the same frame, so they differ in margins only.
 */
const box = { backgroundColor: surface.card, borderWidth: 1, borderColor: surface.line, borderRadius: radius.md };
/**
 * Starts at the left inset and runs to the right edge. Being absolute, it adds no height, and each
 * user must set `top` or `bottom`.
 */
const separator = { position: 'absolute', left: space.lg, right: 0, height: 1, backgroundColor: surface.line } as const;

/** What cells, picker rows and lists share, so that their heights, margins and separators agree. */
export const CellStyles = StyleSheet.create({
  /** A one-line cell. */
  Container: { flexDirection: 'row', minHeight: touchTarget },
  /** A two-line cell. */
  CellContainer: { minHeight: 56, flexGrow: 0 },
  ContentBorder: { ...box, marginHorizontal: space.lg, marginVertical: space.md },
  SelectBorder: { ...box, marginRight: space.lg },
  SelectContainer: { flexDirection: 'row', marginLeft: space.sm, marginRight: space.lg, marginVertical: space.md },
  BorderContainer: { flexDirection: 'row', marginHorizontal: space.lg, marginVertical: space.md },
  ContentContainer: { flexDirection: 'row' },
  ContentIcon: { width: 32, height: 32, alignSelf: 'center', borderRadius: 3 },
  SeperateTop: { ...separator, top: 1 },
  SeperateBottom: { ...separator, bottom: 0 },
});
