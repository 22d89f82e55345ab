/*
 * Shows the type of the line and, where the rights allow it, lets the user switch it. The outer
 * cell reads the facts from the screen and reduces them to a few plain values. The inner row only
 * draws these, and a press goes to switchLineType.
 */
import { StyleSheet } from 'react-native';
import type { LineType } from '@contract/config';
import { Colors } from '@/common/theme';
import { getTitleColor } from '@/components/UIComponent/cells/columnCell';
import { CellArrow, CellSeparator } from '@/components/UIComponent/cells/CellParts';
import { ink, space, steady, Text, Touchable } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { TypeIcon } from '@/components/UIComponent/kit/TypeIcon';
import { getLineType } from '../facts/line';
import { hasInvalidLineType, isLineTypeChangable } from '../facts/rights';
import { switchLineType } from './actLineType';
import type { RowProps } from './row';

export function LineTypeCell({ screen }: RowProps<'line_type'>) {
  const type = getLineType(screen);
  const switchable = isLineTypeChangable(screen);
  // There are three cases: a line with no type id, or 0, is not determined; an id for which no
  // type is found reads as invalid; otherwise the type's own name shows.
  const name = screen.line.type_id ? (type?.type ?? t('claim.InvalidLineType')) : t('claim.TypeNotDetermined');
  // Validity is checked apart from the name, so a type that still has a name can be shown in the
  // invalid colour too.
  const invalid = hasInvalidLineType(screen);
  return <TypeRow {...{ type, name, switchable, invalid }} onPress={() => switchLineType(screen)} />;
}

interface TypeRowProps {
  type: LineType | undefined;
  name: string;
  switchable: boolean;
  invalid: boolean;
  /**
   * The result is ignored, so an async action fits as well.
   */
  onPress: () => unknown;
}

const TypeRow = steady(function TypeRow({ type, name, switchable, invalid, onPress }: TypeRowProps) {
  // Applies to a valid type alone; the invalid colour wins whether or not the type can be
  // switched.
  const validColor = switchable ? ink.strong : Colors.DarkGray;
  return (
    <Touchable testID="LINE_TYPE" disabled={!switchable} onPress={onPress} style={styles.row}>
      <Text color={getTitleColor(switchable, false)}>{t('component.type')}</Text>
      <Text align="right" numberOfLines={2} color={invalid ? Colors.ClaimInvalid : validColor} style={styles.name}>
        {name}
      </Text>
      <TypeIcon type={type} />
      {switchable && <CellArrow />}
      <CellSeparator />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
  },
  name: { flex: 1 },
});
