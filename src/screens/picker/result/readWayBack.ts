/**
 * Where a choice goes. The opener decides that through its parameters. Every picker knows the plain way, `modify`, and
 * a new opener takes that one: the other ways are a closed list.
 */
import type { Id } from '@contract/base';
import { LongWebConfigEditTypeEnum } from '@/common/enums';
import type {
  ApproverReason,
  ColumnAnswer,
  FilterAnswer,
  HandBack,
  NavigationPageType,
  Receiver,
  ReturnTo,
} from '@/services/navigation';
import type { EngineEditType, PickerMode, ValuePickerParams } from '@/services/navigation/params/picker';
import { columnAnswer } from '@/services/navigation/results';

export type PickerKind = 'valueList' | 'documentList' | 'department' | 'user' | 'city';
export type OpenerParams = ValuePickerParams & PickerMode;

export interface Choice {
  /** In the order of choosing. Empty when a single press gave up the value that was held. */
  values: readonly Id[];
  /** The row of a single press, also when the press gave it up. */
  pressed?: Id;
  /** Stand in for `values` wherever a list is written: a cities column holds whole records. */
  records?: readonly object[];
  /** What a filter bar shows for the choice. */
  display?: string;
  condition_hash?: FilterAnswer['condition_hash'];
  contain_child_department?: FilterAnswer['contain_child_department'];
}

export type WayBack =
  | { kind: 'handBack'; target: ReturnTo | undefined; result?: object }
  | { kind: 'engineEdit'; path: string; value: unknown; busy: boolean }
  | { kind: 'approvalNote'; Root?: Receiver<ApproverReason>; selected: readonly Id[] }
  | { kind: 'stay' };

interface Picking {
  picker: PickerKind;
  params: OpenerParams;
  choice: Choice;
  /** Confirmed on the bar, as opposed to chosen by one press. */
  done: boolean;
}

const STAY: WayBack = { kind: 'stay' };
const ENGINE_EDITS: readonly unknown[] = ['line', 'new_header', 'version_header'] satisfies EngineEditType[];

const handBack = <Name extends NavigationPageType>(
  target: ReturnTo<Name> | undefined,
  result?: HandBack<NoInfer<Name>>,
): WayBack => ({
  kind: 'handBack',
  target,
  result,
});

export function readWayBack(picker: PickerKind, params: OpenerParams, choice: Choice): WayBack {
  const pick = { picker, params, choice, done: params.MultiFlag === true };
  if (params.EditType === LongWebConfigEditTypeEnum.DocumentModify) return modify(pick, params.Root);
  if (picker === 'valueList') return handBack(params.Root);
  if (picker === 'city' && params.path && params.claim && params.edit_type) return engineEdit(pick) ?? STAY;
  return namedTarget(pick) ?? (pick.done && picker !== 'city' ? afterDone(pick) : afterPress(pick));
}

function modify(
  { params: { InitParams, ForceArrayFlag }, choice, done }: Picking,
  Root?: Receiver<ColumnAnswer>,
): WayBack {
  const new_value = done || ForceArrayFlag ? listOf(choice) : (choice.values[0] ?? null);
  return handBack(Root, Root && columnAnswer(InitParams, new_value));
}

/** Records are copied, so that a document never shares them with the list they came from. */
function listOf({ records, values }: Choice): readonly unknown[] {
  return records ? JSON.parse(JSON.stringify(records)) : values;
}

function valueOf({ picker, choice, done }: Picking): unknown {
  if (!done) return choice.values[0] ?? null;
  return picker === 'city' && choice.values.length === 0 ? null : listOf(choice);
}

/** The ways that lead to one particular screen. */
function namedTarget(pick: Picking): WayBack | undefined {
  const { picker, params, choice, done } = pick;
  const { type, application_column_name } = params;
  const value = valueOf(pick);
  // These two pickers never clear a batch's column: a press on the held value hands it back again.
  const written = !done && (picker === 'documentList' || picker === 'department') ? choice.pressed : value;
  const onPress = (knownTo: PickerKind, way: WayBack) => (picker === knownTo && !done ? way : undefined);
  const pressed = choice.pressed === undefined ? [] : [choice.pressed];
  const user_id = choice.values[0] ?? null;

  switch (params.edit_type) {
    case 'line_batch':
      return handBack('LineBatchEdit', {
        LongWebConfigPicker: written,
        ...(picker === 'department' && { application_column_name }),
      });
    case 'me_workplace':
      return picker === 'city' ? handBack('MeInfo', { RefreshFlag: true, selected: value }) : undefined;
    case 'user_card':
      return onPress('documentList', params.Root ? handBack(params.Root, { selected: pressed, type }) : STAY);
    case 'submit_approver':
      return onPress('user', handBack('WorkflowEdit', { user_id }));
    case 'add_agent':
      return onPress('user', handBack('MeAddDelegation', { user_id }));
    case 'transfer':
      return onPress('user', handBack('WorkflowApprover', { selected: pressed, application_column_name }));
    default:
      return undefined;
  }
}

function afterPress(pick: Picking): WayBack {
  if (pick.params.edit_type === LongWebConfigEditTypeEnum.Filter) return filterSelection(pick, pick.params.Root);
  return engineEdit(pick) ?? STAY;
}

function afterDone(pick: Picking): WayBack {
  const { picker, params, choice } = pick;
  const { Root, edit_type, type, application_column_name } = params;
  const { values: selected, contain_child_department } = choice;
  if (picker === 'user' && !Root) return STAY;
  if (edit_type === 'new_header' || edit_type === 'version_header') {
    const way = engineEdit(pick);
    if (way || picker === 'documentList') return way ?? STAY;
  }
  if (params.edit_type === 'submit_approver' && picker !== 'department')
    return picker === 'user' || selected.length > 0 ? { kind: 'approvalNote', Root: params.Root, selected } : STAY;
  if (!params.Root) return STAY;
  if (params.edit_type === LongWebConfigEditTypeEnum.Filter) return filterSelection(pick, params.Root);
  if (params.EditType || params.edit_type === 'answerer_add_in_existed_question') return STAY;
  return handBack(params.Root, { selected, type, application_column_name, contain_child_department });
}

function filterSelection({ choice }: Picking, Root?: Receiver<FilterAnswer>): WayBack {
  const { values: selected, display = '', condition_hash, contain_child_department } = choice;
  return handBack(Root, {
    refreshConditionFlag: true,
    selected,
    force_display: selected.length > 0 ? display : '',
    condition_hash,
    contain_child_department,
  });
}

function engineEdit(pick: Picking): WayBack | undefined {
  const { picker, done, params } = pick;
  const { path, claim, edit_type, LinePath = 'claim_line', line_index } = params;
  if (!path || !claim || (picker !== 'documentList' && !ENGINE_EDITS.includes(edit_type))) return undefined;
  return {
    kind: 'engineEdit',
    // The city picker is told the column's name only; the others get the whole path.
    path: picker === 'city' && edit_type === 'line' ? `${LinePath}/${line_index}/${path}` : path,
    value: valueOf(pick),
    busy: done || picker === 'user' || picker === 'city',
  };
}
