/** The pickers of the approver editor, and what their answers change. */
import type { Maybe } from '@contract/base';
import { asNumbers } from '@/common/json';
import type { HandBack, Navigator } from '@/services/navigation';
import type { EntryKind } from '../entries';
import { fetchPicked, positionPickerParams, userPickerParams } from '../pickers';
import { getExcludedIds, LIST_OF, type ApproverForm, type Params } from './readForm';
import type { UserPickerType } from './readRows';

/**
 * Taken from the current render, so a picker opens with the selection and the exclusions that hold
 * at that moment.
 */
export interface Editor {
  navigator: Navigator;
  params: Params;
  form: ApproverForm;
  userId: Maybe<number>;
}

const Root = 'WorkflowApprover';

/**
 * approve and transfer both map to user, so the one person of a forward lands in the same
 * approve_list as added approvers.
 */
export const KIND_OF_PICKER: Record<UserPickerType, EntryKind> = { approve: 'user', transfer: 'user', copy: 'copy' };

/**
 * Positions have no entry among the user pickers, hence the extra pair. The key type is unknown so
 * that whatever name an answer carries can be looked up.
 */
const KIND_OF_ANSWER = new Map<unknown, EntryKind>([
  ...Object.entries(KIND_OF_PICKER),
  ['approve_position', 'position'],
]);

export function pickUsers({ navigator, params, form, userId }: Editor, picker: UserPickerType, title: string): void {
  // The order of the spreads below matters: for a transfer, type and MultiFlag come after the
  // general picker params and override them.
  const kind = KIND_OF_PICKER[picker];
  navigator.push('UserPicker', {
    ...userPickerParams(title, getExcludedIds(params, kind, userId), form[LIST_OF[kind]]),
    ...(picker === 'transfer' && { type: 'user', MultiFlag: false }),
    ...(params.scope && { scope: params.scope }),
    application_column_name: picker,
    edit_type: picker,
    Root,
  });
}

export function pickPositions({ navigator, params, form, userId }: Editor, title: string): void {
  const picker = positionPickerParams(title, getExcludedIds(params, 'position', userId));
  navigator.push('LongWebConfigPicker', { ...picker, selected: form.position_list, Root });
}

export function pickNode({ navigator, params: { path_id, header_id, header_type_id }, form }: Editor): void {
  navigator.push('WorkflowNodePicker', {
    selected: form.selected_path_id,
    path_id,
    header_id,
    header_type_id,
    ModalFlag: true,
    application_column_name: 'fallback',
    Root,
  });
}

/** An answer replaces the whole list. */
export function takeAnswer(answer: HandBack<'WorkflowApprover'>): Partial<ApproverForm> {
  const { application_column_name: picker, selected = [], selected_path_id, selected_display } = answer;
  // A chosen node is not a list of ids, so this answer is dealt with before the lookup by kind.
  if (picker === 'fallback') return { selected_path_id, selected_path_display: selected_display };
  const kind = KIND_OF_ANSWER.get(picker);
  // An unrecognised picker gives an empty change, which leaves the form as it was.
  if (!kind) return {};
  const ids = asNumbers(selected);
  fetchPicked(kind, ids);
  // A copy answer with [7, 9] becomes { copy_list: [7, 9] }; one without a selection clears that
  // list.
  return { [LIST_OF[kind]]: ids };
}
