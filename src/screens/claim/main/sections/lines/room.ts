/*
 * Ties the three sections drawn from `claim_line` to their rows and buttons, with one cell for all
 * of them. Advances and repayments list the same lines; the flag passed to `readAdvanceRows`
 * decides whether the card tells what is repaid.
 */
import type { Cells, Room } from '../../screen/types';
import { readRepaymentButtons } from '../imports/readButtons';
import { ClaimLineCell } from './ClaimLineCell';
import { readAdvanceButtons, readClaimLineButtons, readClaimLineExtraActions } from './readActions';
import { readCardValues } from './readCard';
import { readAdvanceRows, readClaimLineRows, type ClaimLineRow } from './readRows';

/** The lines of `claim_line`: expenses, advances and repayments. */
export const linesRoom: Room = {
  sections: {
    claim_line: {
      // Counts the listed rows, so advances among the lines are not included.
      heading: (screen) => ({ count: readClaimLineRows(screen).length }),
      actions: readClaimLineButtons,
      extraActions: readClaimLineExtraActions,
      rows: readClaimLineRows,
    },
    advance_line: { actions: readAdvanceButtons, rows: (screen) => readAdvanceRows(screen, false) },
    repayment: { actions: readRepaymentButtons, rows: (screen) => readAdvanceRows(screen, true) },
  },
  cells: { claim_line: ClaimLineCell } satisfies Cells<ClaimLineRow>,
  lineValues: readCardValues,
};
