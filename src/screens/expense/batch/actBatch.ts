/** What is done with the picked lines. However many they are, it is one engine run, kept in claim and working copy. */
import type { ClaimModification } from '@contract/engine';
import type { ColumnDefinition } from '@contract/columns';
import { valueEdits } from '@/common/columns/values';
import { sortedBy } from '@/common/lists';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { editDocument } from '@/services/document/editing';
import { getIdsInUse } from '@/services/document/lineBindings';
import { readSlot } from '@/services/document/slots';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import { takesPurchases } from '@/services/setup/headerTypes';
import { findLines, isOrdinary, linesOf, type HeldLine } from './lines';
import { getBatchModificationValue } from './readColumns';
import type { PickerParams } from './readPicker';

/** Answers the new claim. A failure is shown, and changes nothing. */
async function editLines(lines: readonly HeldLine[], busy: string, edits: (now: HeldLine[]) => ClaimModification[]) {
  const ids = lines.map(({ id }) => id);
  const run = () =>
    editDocument({ place: 'working', edits: (claim) => edits(findLines(claim, ids)), into: ['main', 'working'] });
  // After a failure there is no claim to answer, which both callers take as the sign to stay on
  // the screen.
  return (await withBusy(run, busy).catch(_NetworkError_))?.claim;
}

export async function deleteLines(navigator: Navigator, lines: readonly HeldLine[]): Promise<void> {
  if (!(await confirm({ title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true }))) return;
  // The highest index goes first, because removing a line moves up those behind it. Deleting 2
  // before 5 would make the second path hit the line that stood at 6.
  const claim = await editLines(lines, t('HUD.Deleting'), (now) =>
    sortedBy(now, ({ index }) => -index).map(({ index }) => ({ path: `claim_line/${index}`, value: null })),
  );
  // Advances do not count here: the screen closes once no ordinary line is left to pick.
  if (claim && !linesOf(claim).some(isOrdinary)) navigator.goBack();
}

export async function writeColumn(
  navigator: Navigator,
  lines: readonly HeldLine[],
  column: ColumnDefinition,
  entered: unknown,
): Promise<void> {
  if (!(await confirm({ title: t('HUD.ConfirmToUpdate') })) || lines.length === 0) return;
  // Converted once, so that the lines all get the same value. Blank text becomes null, which
  // clears the column, and '12,x,15' for a users column becomes 12 and 15.
  const written = getBatchModificationValue(column.column_type, entered);
  // The edits keep the order of picking. Unlike deletion they need no sorting, since writing a
  // value moves no line.
  const claim = await editLines(lines, t('HUD.Processing'), (now) =>
    now.flatMap(({ line, index }) =>
      valueEdits(line, [[column, written]]).map(({ path, value }) => ({ path: `claim_line/${index}/${path}`, value })),
    ),
  );
  if (claim) navigator.goBack();
}

/** The pool binds the record that is picked there, and returns to the claim. */
export function pickExpense(navigator: Navigator, params: PickerParams, lines: readonly HeldLine[]): void {
  // The two line lists run parallel, so entry n of each means the same line. The ids in use are
  // read from the working copy at the moment of the press.
  navigator.push('TallyCraftDesk', {
    Root: params.Root,
    LineBindingFlag: true,
    LineImportFlag: false,
    HeaderImportFlag: false,
    PurchaseInvoiceFlag: takesPurchases(params.header_type_id),
    lineIndexList: lines.map(({ index }) => index),
    lineIds: lines.map(({ id }) => id),
    occupied: getIdsInUse(readSlot('working').claim, 'expense_id'),
  });
}
