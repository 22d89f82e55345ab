/** A side screen (a picker, the bank account or credential editor) writes where its route parameters point. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult, DocumentOption } from '@contract/engine';
import { editDocument } from '@/services/document/editing';
import { readSlot, writeLine, writeMain, writeRevision } from '@/services/document/slots';
import { isLiveHandle } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import type { EngineEditParams, PickerMode } from '@/services/navigation/params/picker';
import { store, type StoredDocument } from '@/store';
import { generateDocumentOption } from './columnTransformer';

type Place = EngineEditParams & Pick<PickerMode, 'edit_type'>;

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

function documentOf({ edit_type, claim }: Place): StoredDocument {
  const slot = edit_type === 'line' ? 'line' : edit_type === 'new_header' && 'main';
  const open = slot ? readSlot(slot) : {};
  return isLiveHandle(open.engine) ? open : { claim };
}

function keep(result: DocumentEngineResult, { edit_type, line_index, LinePath = 'claim_line' }: Place) {
  if (edit_type === 'new_header') writeMain(result);
  else if (edit_type === 'version_header' && result.claim && result.config) writeRevision(result);
  else if (edit_type === 'line' && line_index !== undefined) writeLine(result, LinePath, line_index);
}

/** Answers whether the edit went through. A failed one is shown, and changes nothing. */
export function editAtPlace(params: Place, edits: readonly ClaimModification[]): Promise<boolean> {
  return editDocument({
    from: () => documentOf(params),
    edits,
    option: (claim) => pickerDocumentOption(claim, params),
    write: (result) => keep(result, params),
  })
    .catch(_NetworkError_)
    .then(Boolean);
}
