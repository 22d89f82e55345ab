/*
 * Turns the approver form into request bodies, one for adding or forwarding and one for sending
 * back. The entries are read in a fixed order, users, then positions, then copies, each with the
 * same reason, and are then given the codes that chain them or identify positions. That order
 * matters in parallel lines, because it becomes the order of the chain.
 */
import type { AddApproverRequest, SendBackRequest } from '@contract/api/approval';
import type { ApproverEntry } from '@contract/workflow';
import { uuid } from '@/common/uuid';
import { clientOf } from '@/common/workflow/additions';
import { entryOf, kindOf } from '../entries';
import { getCurrentNode, LIST_OF, offersClosingQueries, type ApproverForm, type Params } from './readForm';

const SEQUENCE_TARGET = { before: -1, concurrent: 0, after: 1, transfer: 2 } as const;

export function readEntries(form: ApproverForm): ApproverEntry[] {
  return (['user', 'position', 'copy'] as const).flatMap((kind) =>
    form[LIST_OF[kind]].map((id) => entryOf(kind, id, form.reason)),
  );
}

/** In parallel lines the entries form one chain; elsewhere only positions need a code. */
function withCodes(entries: readonly ApproverEntry[], isMultiLine: boolean): ApproverEntry[] {
  // All codes exist before the mapping, so an entry can refer to its predecessor's. The first has
  // none: codes[-1] is undefined and becomes null.
  const codes = entries.map(() => uuid());
  return entries.map((entry, index) => {
    const coded = { ...entry, external_path_code: codes[index] };
    if (isMultiLine) return { ...coded, pre_external_path_code: codes[index - 1] ?? null };
    return kindOf(entry) === 'position' ? coded : entry;
  });
}

export function generateApproverBody(params: Params, form: ApproverForm, isMultiLine: boolean): AddApproverRequest {
  // Without a user_id or a client this is falsy, and the spread below leaves client_id out of the
  // body.
  const client_id = params.user_id && clientOf(getCurrentNode(params), params.user_id);
  return {
    path_id: params.path_id ?? 0,
    type: 'P',
    ...(client_id ? { client_id } : {}),
    sequence_target: SEQUENCE_TARGET[form.order_type],
    // A tick that is out of sight must not close anybody's question.
    ...(form.close_child && offersClosingQueries(params, form) && { close_child: 'Y' }),
    ...(isMultiLine && { workflow_multi_line_flag: 'Y' }),
    sequence_array: [withCodes(readEntries(form), isMultiLine)],
  };
}

/**
 * isComplete demands a chosen node for a fallback, so the enabled button doesn't reach the 0 for
 * back_path_id.
 */
export function getApprovalRegressionParam(params: Params, form: ApproverForm): SendBackRequest {
  return {
    back_path_id: form.selected_path_id ?? 0,
    back_type: form.selected_fallback_type ?? '',
    current_path_id: params.path_id ?? 0,
    header_type_id: params.header_type_id ?? 0,
    reason: form.reason,
    source_id: params.header_id ?? 0,
  };
}
