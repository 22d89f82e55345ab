/*
 * Draws the body of an open line. The rows are computed from the screen at each render, and the
 * kind of a row picks the component that draws it. Each cell gets the same three props: the
 * screen, its row and the row's position.
 */
import type { ComponentType } from 'react';
import { DocumentRuleResultCell } from '@/components/UIComponent/cells/DocumentRuleResultCell';
import { LineColumnCell } from '../form/LineColumnCell';
import { LedgerCell } from '../ledgers/LedgerCell';
import { LinkActionCell, LinkedLineCell } from '../links/LinkCells';
import { dismissCheckResults } from '../rules/actRules';
import type { LinePartProps } from '../screen/types';
import { LineTypeCell } from './LineTypeCell';
import { generateLineContent } from './readRows';
import type { LineRow, RowProps } from './row';
import { SectionActionHeader } from './SectionActionHeader';

function DescriptionCell({ screen, row }: RowProps<'description'>) {
  if (!row.text) return null;
  return <DocumentRuleResultCell description={row.text} dismissHandler={() => dismissCheckResults(screen)} />;
}

/**
 * The mapped type demands a cell for each kind of row, and one that takes that very kind. A new
 * kind in LineRow doesn't compile until it has an entry here.
 */
const CELLS: { [Kind in LineRow['kind']]: ComponentType<RowProps<Kind>> } = {
  description: DescriptionCell,
  line_type: LineTypeCell,
  link_line: LinkedLineCell,
  link_action: LinkActionCell,
  section_header: SectionActionHeader,
  column_cell: LineColumnCell,
  ledger: LedgerCell,
};

/** A line has a few dozen rows at most, so all are mounted, and no input loses its text by scrolling away. */
export function LineRows({ screen }: LinePartProps) {
  return generateLineContent(screen).map((row, position) => {
    // The lookup yields a union of components that TypeScript can't match to the row, hence the
    // cast. Keys must stay unique and stable, as React keeps a cell's state by them.
    const Cell = CELLS[row.kind] as ComponentType<RowProps<LineRow['kind']>>;
    return <Cell key={row.key} {...{ screen, row, position }} />;
  });
}
