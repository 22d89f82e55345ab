/*
 * Presents a line screen as the DocumentForm that the shared column editing works with. Reads go
 * to the screen at each call and writes go through editLine, while the rights come from the line's
 * facts. The plain values, such as sessionUuid and validates, are taken once, when the form is
 * built.
 */
import type { ColumnDefinition } from '@contract/columns';
import { claimStringify } from '@/common/claim/upload';
import { isPresent, valueOnPath } from '@/common/json';
import type { DocumentForm } from '@/components/columns/form';
import { valueIn } from '@/common/columns/values';
import { categoriseInEveryCopy } from '@/services/document/fileCategories';
import { isInApproval } from '../../main/facts/rights';
import { editLine, fieldEdits, pathOf } from '../bridge/edit';
import { getChargeUser } from '../facts/line';
import { areSavedAttachmentsProtected, isLineColumnEditable, isLineEditable, isLineModifiable } from '../facts/rights';
import type { LineScreen, LineView } from '../screen/types';

/** The document as outside services want it when they are asked about this line. */
export function stringifyLineAlone({ claim, line }: LineView): string {
  // The claim is copied, not changed. Of a claim with five lines, only this one is sent, along
  // with all the header's fields.
  return claimStringify({ ...claim, claim_line: [line] });
}

/** What the host is to look things up by: the column's own query, or the document with this line. */
function buttonQuery(view: LineView, { scope }: ColumnDefinition): string {
  const own = valueOnPath(scope, 'query_data/value');
  // An empty string, null, {} and [] all count as no query, and the document is sent instead. The
  // fallback to {} is needed because typeof null is 'object' too.
  const isEmpty = own === '' || (typeof own === 'object' && Object.keys(own ?? {}).length === 0);
  return isPresent(own) && !isEmpty ? claimStringify(own) : stringifyLineAlone(view);
}

/** The line as a form, for the column editing that it shares with the header. */
export function formOf(screen: LineScreen): DocumentForm {
  const { lease, path } = screen;
  return {
    navigator: screen.navigator,
    calendar: screen.calendar,
    Root: screen.name,
    sessionUuid: screen.state.SessionUUID,
    filtersUsers: !screen.params.ApproveFlag,
    validates: screen.params.ValidationFlag,
    claim: () => screen.claim,
    valueOf: (column) => valueIn(screen.line, column),
    // The change gets the value as it is when the edit runs, not as it was drawn, so two edits in
    // a row build on each other.
    write: (column, change) =>
      editLine(screen, () =>
        fieldEdits(screen, { [column.application_column_name]: change(valueIn(screen.line, column)) }),
      ),
    categorise: (column, file) => categoriseInEveryCopy({ lease, path, column }, file),
    // Stricter than the right to the column alone: an approver who may only attach files passes
    // the first test and fails the second.
    isEditable: (column) => isLineColumnEditable(screen, column) && isLineEditable(screen),
    keepsStoredAttachments: () => areSavedAttachmentsProtected(screen),
    placeOf: (column) => ({
      path: pathOf(screen, column.application_column_name),
      edit_type: 'line',
      LinePath: screen.path,
      line_index: screen.index,
      ApproveFlag: isInApproval(screen),
      ModifyFlag: isLineModifiable(screen),
    }),
    pickerParams: () => ({ line_index: screen.index }),
    // Only a button column carries the claim text; for other types the spread of false adds
    // nothing.
    hostParams: (column) => ({
      charge_user: getChargeUser(screen),
      ...(column.column_type === 'button' && { claim: buttonQuery(screen, column) }),
    }),
  };
}
