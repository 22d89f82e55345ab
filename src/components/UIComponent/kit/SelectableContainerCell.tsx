/*
 * Places a checkbox column beside arbitrary content, with separate press handlers for the two. The
 * parent holds the selection: the box reports taps through `onPressSelect` and draws whatever
 * `selected` and `disable` say. The content is built once and then wrapped either in a pressable
 * or in a plain view, depending on whether `onPress` is given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { Icon, space, testId, Touchable, touchTarget } from '../foundation';
import { CellStyles } from './styles';

export interface SelectableContainerCellProps {
  children: ReactNode;
  backgroundColor?: string;
  contentBackgroundColor?: string;
  selected?: boolean;
  /** Disables the select box only; the content still takes taps. */
  disable?: boolean;
  withBorderFlag?: boolean;
  disableMarginVertical?: boolean;
  disableMarginHorizontal?: boolean;
  /** The box stands for a whole group. */
  groupSelectFlag?: boolean;
  /** What a screen reader calls the box. */
  label?: string;
  /** The box carries it with "_select", the content with "_click". */
  testID?: string;
  selectTestID?: string;
  onPress?: () => unknown;
  onPressSelect?: () => unknown;
}

/** A select box at the left of any content. */
export function SelectableContainerCell(props: SelectableContainerCellProps) {
  // The content's background falls back to the resolved row background, so passing only
  // `backgroundColor` colours both, and passing neither gives WhiteSmoke to both.
  const { backgroundColor = Colors.WhiteSmoke, contentBackgroundColor = backgroundColor, testID } = props;
  // Without the guard a missing id would become "undefined_click". With "row" the content gets
  // "row_click" and the box "row_select", unless `selectTestID` replaces the latter.
  const contentID = testID && `${testID}_click`;
  const content = (
    <View style={[props.withBorderFlag && CellStyles.SelectBorder, { backgroundColor: contentBackgroundColor }]}>
      <View
        style={[
          props.withBorderFlag ? CellStyles.BorderContainer : CellStyles.SelectContainer,
          props.disableMarginVertical && styles.flushVertically,
          props.disableMarginHorizontal && styles.flushHorizontally,
        ]}
      >
        {props.children}
      </View>
    </View>
  );
  return (
    <View style={[styles.row, { backgroundColor }]}>
      <Touchable
        role="checkbox"
        aria-checked={Boolean(props.selected)}
        accessibilityLabel={props.label || t('NAVI:Picker')}
        disabled={props.disable}
        onPress={props.onPressSelect}
        testID={props.selectTestID ?? (testID && `${testID}_select`)}
        style={styles.box}
      >
        <Mark {...props} />
      </Touchable>
      {props.onPress ? (
        // Not a button, since the content may hold buttons of its own.
        <Touchable role="link" onPress={props.onPress} pressedOpacity={0.8} testID={contentID} style={styles.content}>
          {content}
        </Touchable>
      ) : (
        <View {...testId(contentID)} style={styles.content}>
          {content}
        </View>
      )}
    </View>
  );
}

function Mark({ selected, disable, groupSelectFlag }: SelectableContainerCellProps) {
  // The hook stays above the early returns, since React needs the same hooks to run on every
  // render.
  const { theme } = useTheme();
  // The group case is tested first, so a disabled group shows no icon at all. The box around it
  // keeps its width, and the content stays aligned with other rows.
  if (groupSelectFlag) return disable ? null : <Icon name={selected ? 'GroupSelected' : 'GroupDeselected'} />;
  // A disabled item looks the same whether selected or not; only `aria-checked` still tells the
  // difference.
  if (disable) return <Icon name="ItemSelectDisable" />;
  return <Icon name={selected ? 'ItemSelected' : 'ItemDeselected'} color={theme.primary} />;
}

/**
 * `flushHorizontally` also zeroes the left and right margins because `SelectContainer` sets those,
 * and in React Native they win over `marginHorizontal`.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  box: {
    width: touchTarget,
    minHeight: touchTarget,
    marginLeft: space.xs,
    alignItems: 'center',
    justifyContent: 'center',
  },
  content: { flex: 1, justifyContent: 'center' },
  flushVertically: { marginVertical: 0 },
  flushHorizontally: { marginHorizontal: 0, marginLeft: 0, marginRight: 0 },
});
