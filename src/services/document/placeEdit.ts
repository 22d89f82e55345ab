/** A side screen (a picker, the bank account or credential editor) writes where its route parameters point. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentOption } from '@contract/engine';
import { editDocument, type DocumentEdit } from '@/services/document/editing';
import { _NetworkError_ } from '@/services/failures';
import type { EngineEditParams, PickerMode } from '@/services/navigation/params/picker';
import { store } from '@/store';
import { generateDocumentOption } from './columnTransformer';

type Place = EngineEditParams & Pick<PickerMode, 'edit_type'>;

/**
 * ApproveFlag decides two things at once: it makes the option read-only, and it selects the submit
 * date and workflow column in place of ModifyFlag. Without a PathId there is no workflow column to
 * look up.
 */
export function pickerDocumentOption(claim: ClaimHeader, params: EngineEditParams): DocumentOption {
  const { ApproveFlag, ModifyFlag, PathId } = params;
  const { workflow_column_detail } = store.getState().claimHeaderReducer;
  const workflowColumnDetail = PathId === undefined ? undefined : workflow_column_detail[PathId];
  return generateDocumentOption(claim, {
    readOnly: ApproveFlag,
    columnTransformerProps: {
      firstSubmitDateFlag: true,
      ...(ApproveFlag ? { submitDateFlag: true, workflowColumnDetail } : { modifyFlag: ModifyFlag }),
    },
  });
}

/**
 * Any edit type other than the two headers goes to the line place. Its path into the claim stays
 * empty unless the type is 'line' and an index is given; index 0 counts, as only undefined is
 * ruled out.
 */
function placesOf({ edit_type, line_index, LinePath = 'claim_line' }: Place): Pick<DocumentEdit, 'place' | 'into'> {
  if (edit_type === 'new_header') return { place: 'main' };
  if (edit_type === 'version_header') return { place: 'revision' };
  const isLine = edit_type === 'line' && line_index !== undefined;
  return { place: 'line', into: isLine ? [{ path: LinePath, index: line_index }] : [] };
}

/** The assistant may have removed an earlier line since the side screen was told its line's number. */
function followLine(params: Place, edits: readonly ClaimModification[]) {
  const { edit_type, line_index, LinePath = 'claim_line' } = params;
  const { path, index } = store.getState().claimHeaderReducer.currentClaimLineIndexData;
  // Without a current index for the same line path there is nothing to follow, so the place and
  // the edits stay as given.
  if (edit_type !== 'line' || path !== LinePath || index === undefined) return { place: params, edits };
  // The lookahead demands a slash or the end after the number: with line_index 1,
  // claim_line/1/city matches, but claim_line/12/city doesn't.
  const told = new RegExp(`^${path}/${line_index}(?=/|$)`);
  return {
    place: { ...params, line_index: index },
    edits: edits.map((edit) => ({ ...edit, path: edit.path.replace(told, `${path}/${index}`) })),
  };
}

/** Answers whether the edit went through. A failed one is shown, and changes nothing. */
export function editAtPlace(params: Place, given: readonly ClaimModification[]): Promise<boolean> {
  const { place, edits } = followLine(params, given);
  // The place comes from the followed line, while claim and option come from the original
  // parameters, since following changes only the line's index. The catch stands before Boolean, so
  // a rejection also ends as a boolean: a handler that returns undefined gives false.
  return editDocument({
    ...placesOf(place),
    claim: params.claim,
    edits,
    option: (claim) => pickerDocumentOption(claim, params),
  })
    .catch(_NetworkError_)
    .then(Boolean);
}
