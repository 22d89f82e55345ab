/*
 * Draws one row of the section list, whatever its kind. ClaimCell looks the kind up among the
 * headings and buttons drawn here, then among the cells of the screen's rooms, and draws what it
 * finds. It is redrawn from outside only when its row changes, so a cell that reads more than its
 * row has to follow the screen by itself.
 */
import { memo, type ComponentType } from 'react';
import { shallowEqual } from 'react-redux';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { ClaimSectionHeader } from '@/components/UIComponent/cells/ClaimSectionHeader';
import { t } from '@/i18n';
import { useScreenChanges } from '../screen/hooks';
import type { CellProps, Cells, Row } from '../screen/types';
import { switchSectionDescription } from './actList';
import { readButtons, type ButtonsRow, type HeadingRow } from './readRows';

const FOLD_TITLES = {
  hint: { show: 'claim.ShowHint', hide: 'claim.HideHint' },
  content: { show: 'claim.ShowFullData', hide: 'claim.ShrinkSection' },
} as const;

function HeadingCell({
  row: { entry, title, required, folds, expanded, description, markdown },
  screen,
}: CellProps<HeadingRow>) {
  const action = folds && {
    title: t(FOLD_TITLES[folds][expanded ? 'hide' : 'show']),
    icon: expanded ? ('SectionActionHide' as const) : ('SectionActionShow' as const),
    onPress: () => switchSectionDescription(screen, entry.key),
  };
  return (
    <ClaimSectionHeader
      title={title}
      requiredFlag={required ? 'Y' : 'N'}
      description={markdown ? '' : description}
      markdownDescription={markdown ? description : ''}
      action={action}
      modalFlag
    />
  );
}

function ButtonsCell({ row, screen }: CellProps<ButtonsRow>) {
  // The row holds only the entry, and the buttons are read from the screen, so without this they
  // would stay as first drawn.
  useScreenChanges(screen);
  return <ClaimActionButton {...readButtons(screen, row.entry)} inline />;
}

const ownCells = { section_heading: HeadingCell, add_new: ButtonsCell } satisfies Cells<HeadingRow | ButtonsRow>;

function RowCell({ row, screen }: CellProps<Row>) {
  // The first match wins, so a room can't replace the heading or the buttons.
  const cells = [{ cells: ownCells }, ...screen.rooms].find((room) => room.cells && row.kind in room.cells)?.cells;
  // A room's `satisfies Cells<…>` has made sure that the cell of a kind takes the rows of that kind.
  const Cell = (cells as Partial<Record<string, ComponentType<CellProps<Row>>>> | undefined)?.[row.kind];
  if (!Cell && __DEV__) console.error(`No room draws rows of the kind "${row.kind}".`);
  return Cell ? <Cell row={row} screen={screen} /> : null;
}

/**
 * Rows may be rebuilt as new objects: with the same field values the cell isn't redrawn.
 */
export const ClaimCell = memo(RowCell, (before, after) => shallowEqual(before.row, after.row));
