/** Which lines the picker shows, and which of them may be picked. */
import type { Id } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import { groupBy } from '@/common/lists';
import { getClaimLineDefaultContontainProps } from '@/components/UIComponent/cards/cardProps';
import { getSortedClaimLineSection, placeLines, type PlacedLine } from '@/components/UIComponent/cards/lineGroups';
import type { ScreenParams } from '@/services/navigation';
import { holdLine, isOrdinary, linesOf, type HeldLine } from './lines';

export type PickerParams = ScreenParams<'LineBatchPicker'>;

export interface LineRow extends HeldLine, Pick<PlacedLine, 'frame'> {
  /** All lines of its expense, on the card that opens their group. */
  group?: HeldLine[];
}

export function readRows(claim: ClaimHeader | undefined, grouped: boolean): LineRow[] {
  const lines = linesOf(claim).filter(isOrdinary);
  if (!grouped) return lines.map((held) => ({ ...held, frame: getClaimLineDefaultContontainProps() }));
  const byExpense = groupBy(lines, ({ line }) => line.expense_id);
  return placeLines(getSortedClaimLineSection(claim?.claim_line)).map((placed) => ({
    ...holdLine(placed),
    frame: placed.frame,
    group: placed.groupLines && byExpense.get(placed.line.expense_id),
  }));
}

export function isPickable({ ExpenseBindingFlag, validTypeWithExpense = [] }: PickerParams, { line }: HeldLine) {
  return !ExpenseBindingFlag || validTypeWithExpense.includes(line.type_id ?? 0);
}

const isTyped = (held: HeldLine) => isOrdinary(held) && Boolean(held.line.type_id);

/** What "select all" takes. A line that has its expense is bound anew only when it is picked by hand. */
export function getSelectableLines(claim: ClaimHeader | undefined, params: PickerParams): HeldLine[] {
  const isBound = ({ line }: HeldLine) => params.ExpenseBindingFlag && typeof line.expense_id === 'number';
  return linesOf(claim).filter((held) => isTyped(held) && isPickable(params, held) && !isBound(held));
}

export const canEditTogether = (selected: readonly HeldLine[]) => selected.length > 1 && selected.every(isTyped);

/** A group that is picked whole is given up; of any other, the rest is picked. */
export function withGroupToggled(selected: readonly HeldLine[], group: readonly HeldLine[]): Set<Id> {
  const ids = new Set(selected.map(({ id }) => id));
  const isWhole = group.every(({ id }) => ids.has(id));
  for (const { id } of group) ids[isWhole ? 'delete' : 'add'](id);
  return ids;
}
