/*
 * Turns the user's rights on the line into the option for an engine run. In approval the document
 * is read-only, though attachments may still be allowed. The submit date and modify flags exclude
 * each other, since one needs approval and the other its absence.
 */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentOption } from '@contract/engine';
import { generateDocumentOption } from '@/services/document/columnTransformer';
import { getApproverColumnDetail } from '../../main/facts/document';
import { isInApproval } from '../../main/facts/rights';
import { isViewOnly } from '../facts/mode';
import { isLineModifiable, mayAttachInApproval } from '../facts/rights';
import type { LineView } from '../screen/types';

/** The option of a fresh engine run, for an opener that brought no handle. */
export function generateLineOption(view: LineView, claim: ClaimHeader): DocumentOption {
  // The block is chosen by the claim passed in, not by view.claim. A claim without a type looks
  // under 0.
  const customBlocks = view.store.globalConfigReducer.global_header_type_custom_block;
  return generateDocumentOption(claim, {
    readOnly: isViewOnly(view) || isInApproval(view),
    attachmentFlag: mayAttachInApproval(view),
    columnTransformerProps: {
      firstSubmitDateFlag: true,
      submitDateFlag: isInApproval(view),
      modifyFlag: !isInApproval(view) && isLineModifiable(view),
      headerTypeCustomBlock: customBlocks[claim.header_type_id ?? 0],
      workflowColumnDetail: getApproverColumnDetail(view),
    },
  });
}
