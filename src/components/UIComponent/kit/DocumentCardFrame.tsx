/*
 * Wraps a card's content in a bordered plate that can be pressed and, if the card is selectable,
 * puts that plate into a cell with a select box. Content and footer are two touch areas side by
 * side that call the same `onPress`. The small type icon for the cards' title row is here too.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { HostPicture, radius, space, surface, Touchable, touchTarget } from '../foundation';
import type { ClaimHeaderContainerProps } from './documentCard';
import { SelectableContainerCell } from './SelectableContainerCell';
import { SystemStyle } from './styles';

interface DocumentCardFrameProps {
  card: ClaimHeaderContainerProps;
  children: ReactNode;
  /** The row with the action buttons. */
  footer?: ReactNode;
}

/** The plate of both document cards, with its touch area and select box. */
export function DocumentCardFrame({ card, children, footer }: DocumentCardFrameProps) {
  const { marginHorizontal = space.lg, selectable, onPress, testID } = card;
  // On the footer, `role={undefined}` removes the button role, as `Touchable` spreads the props it
  // is given after its own default. An opacity of 1 keeps the action buttons from dimming when the
  // space between them is pressed.
  const plate = (
    <View style={[styles.plate, SystemStyle.DefaultShadow]}>
      <Touchable
        {...{ onPress, testID }}
        disabled={card.previewFlag}
        aria-hidden={card.previewFlag}
        pressedOpacity={selectable ? 0.8 : 0.6}
        style={styles.touchArea}
      >
        {children}
      </Touchable>
      {/* Buttons inside a button are lost to screen readers, so the footer stands apart and only shares the tap. */}
      {footer && (
        <Touchable role={undefined} accessible={false} tabIndex={-1} pressedOpacity={1} onPress={onPress}>
          {footer}
        </Touchable>
      )}
    </View>
  );
  // The plate has `flex: 1`, which fills the width only inside a row; in a column it would act on
  // the height.
  if (!selectable) return <View style={[styles.block, styles.row, { marginHorizontal }]}>{plate}</View>;
  // The select box is named by the document number, or by the title if there is none, so that a
  // screen reader can tell the boxes of a list apart. `testID` goes to both the cell and the
  // plate's touch area, while the box has its own `selectTestID`.
  return (
    <View style={[styles.block, { marginRight: marginHorizontal }]}>
      <SelectableContainerCell
        backgroundColor="transparent"
        disableMarginHorizontal
        disableMarginVertical
        selected={card.selected}
        disable={card.selectDisable}
        onPressSelect={card.onPressSelect}
        label={card.documentNum ?? card.title}
        testID={testID}
        selectTestID={card.selectTestID}
      >
        {plate}
      </SelectableContainerCell>
    </View>
  );
}

/**
 * Takes the props of a whole card, so a card can spread its own into it. A `backgroundColor` of
 * null becomes undefined, which leaves the style without a background, as does a missing theme.
 */
export function DocumentTypeIcon({ iconUrl, iconColorTheme }: ClaimHeaderContainerProps) {
  return (
    <HostPicture
      name={iconUrl}
      size={22}
      color={iconColorTheme?.tintColor}
      style={[styles.icon, { backgroundColor: iconColorTheme?.backgroundColor ?? undefined }]}
    />
  );
}

const styles = StyleSheet.create({
  block: { paddingTop: space.xs, paddingBottom: space.sm },
  row: { flexDirection: 'row' },
  plate: {
    flex: 1,
    borderWidth: 1,
    borderRadius: radius.md,
    borderColor: surface.line,
    backgroundColor: surface.card,
  },
  touchArea: { minHeight: touchTarget },
  icon: { borderRadius: radius.sm },
});
