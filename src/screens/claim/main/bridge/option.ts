/*
 * Turns the screen's mode and a given claim into the option with which the engine runs. One
 * function derives the properties without changing anything; the other builds on it, clears the
 * one-time link override and returns the finished option. Callers that only want to look should
 * use the former.
 */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentOption } from '@contract/engine';
import { claimChangable } from '@/common/claim/status';
import { generateDocumentOption, type DocumentOptionProps } from '@/services/document/columnTransformer';
import { getApproverColumnDetail } from '../facts/document';
import { isInApproval, isUpForChanges, mayAlwaysAttach } from '../facts/rights';
import type { ClaimScreen, ClaimView } from '../screen/types';

/** What the mode of the screen means for the columns of `claim`, which need not be stored yet. */
export function generateDocumentOptionProps(view: ClaimView, claim: ClaimHeader): DocumentOptionProps {
  const { state, params, store, config, misc, engine } = view;
  const statusChangable = claimChangable(claim.status);
  const modifiable = isUpForChanges(view, claim);
  const workflowColumnDetail = getApproverColumnDetail(view);
  // An approver with a `pathId` needs column rights at that node, and an empty list counts as
  // none. Outside approval, a changeable status or a permitted modification is enough.
  const hasNoRights = state.ApproveFlag
    ? Boolean(state.pathId) && !workflowColumnDetail
    : !statusChangable && !modifiable;
  // The attachment right is judged on the `claim` passed in, which may differ from the view's own,
  // and is kept apart from `readOnly`.
  return {
    linkOverride: state.LinkOverrideFlag,
    readOnly: state.ShareFlag || state.ApproveHistoryFlag || Boolean(params.RelatedViewOnly) || hasNoRights,
    attachmentFlag: mayAlwaysAttach({ state, params, store, config, misc, engine, claim }),
    columnTransformerProps: {
      firstSubmitDateFlag: true,
      statusChangable,
      submitDateFlag: isInApproval(view),
      modifyFlag: !isInApproval(view) && modifiable,
      headerTypeCustomBlock: store.globalConfigReducer.global_header_type_custom_block[state.headerTypeId],
      workflowColumnDetail,
    },
  };
}

/** The option of a fresh engine run. It uses up `LinkOverrideFlag`. */
export function takeDocumentOption(screen: ClaimScreen, claim: ClaimHeader): DocumentOption {
  // The properties are read before the flag is cleared, so this run still gets the override and
  // the next does not.
  const props = generateDocumentOptionProps(screen, claim);
  if (props.linkOverride) screen.setState({ LinkOverrideFlag: false });
  return generateDocumentOption(claim, props);
}
