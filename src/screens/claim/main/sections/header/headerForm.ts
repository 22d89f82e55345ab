/*
 * Gives the column components one object through which they read and write the header of a claim.
 * Reading picks the claim or its revision copy at the moment of the call, then normalises the
 * value. Writing takes the current value, applies the caller's change to it, and turns the result
 * into edits that go to the header, or straight to the claim when the former values are shown. The
 * rights to edit follow the same choice, so values and rights belong to the same copy.
 */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { asList, memberOf } from '@/common/json';
import type { DocumentForm } from '@/components/columns/form';
import { valueEdits, type Field } from '@/common/columns/values';
import { categoriseInEveryCopy } from '@/services/document/fileCategories';
import { editClaim, editHeader } from '../../bridge/edit';
import {
  isHeaderColumnEditable,
  isHeaderRevisionColumnEditable,
  keepsStoredAttachments,
} from '../../facts/columnRights';
import { getHeaderNormalizeValue, getRevisionCopy } from '../../facts/document';
import { isClaimModifiable, isInApproval, isInRevision } from '../../facts/rights';
import type { ClaimScreen } from '../../screen/types';

/** The edits that give a field its value. With a custom line type in `extraInfo`, each value becomes a new line. */
export function generateModification(
  claim: ClaimHeader,
  field: Field,
  value: unknown,
  extraInfo?: unknown,
): ClaimModification[] {
  const { application_column_name: name, source } = field;
  const type_id = memberOf(extraInfo, 'type_id');
  // Both conditions are needed; a custom line source without a type is edited like an ordinary
  // field. With type 2 and the values 4 and 5, two edits with the same path result, each holding
  // `type_id: 2` and one of the values.
  if (source?.includes('custom_line') && type_id)
    return asList(value).map((item) => ({ path: source, value: { type_id, [name]: item } }));
  return valueEdits(claim, [[field, value]]);
}

/** The header as a form. During a revision that is the revision copy, unless the former values are asked for. */
export function headerForm(screen: ClaimScreen, { former = false } = {}): DocumentForm {
  // These are functions so that a form that is kept follows the screen when a revision starts or
  // ends. `sessionUuid` and `filtersUsers`, by contrast, are read once, when the form is made.
  const inRevision = () => isInRevision(screen) && !former;
  const claim = () => (inRevision() ? getRevisionCopy(screen) : screen.claim);
  return {
    navigator: screen.navigator,
    calendar: screen.calendar,
    Root: screen.name,
    sessionUuid: screen.state.SessionUUID,
    filtersUsers: !screen.state.ApproveFlag,
    claim,
    valueOf: (column) => getHeaderNormalizeValue(claim(), column),
    // The change works on `now`, the document handed over by the edit, and not on a value read
    // when the field was drawn.
    write: (column, change) =>
      (former ? editClaim : editHeader)(screen, (now) =>
        generateModification(now, column, change(getHeaderNormalizeValue(now, column))),
      ),
    categorise: (column, file) => categoriseInEveryCopy({ lease: screen.lease, column }, file),
    isEditable: (column) => (inRevision() ? isHeaderRevisionColumnEditable : isHeaderColumnEditable)(screen, column),
    keepsStoredAttachments: () => !inRevision() && keepsStoredAttachments(screen),
    // Unlike `claim`, the `edit_type` ignores `former` and depends on the state of the screen
    // alone.
    placeOf: (column) => ({
      path: column.application_column_name,
      edit_type: isInRevision(screen) ? 'version_header' : 'new_header',
      ApproveFlag: isInApproval(screen),
      ModifyFlag: isClaimModifiable(screen),
    }),
    pickerParams: ({ source }) => ({ FullDataFlag: source === 'project_json' }),
  };
}
