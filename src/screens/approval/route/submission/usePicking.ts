import { useRef } from 'react';
import type { ApproverEntry } from '@contract/workflow';
import { asNumbers } from '@/common/json';
import { useHandBack, useNavigator } from '@/services/navigation';
import { entryOf, type EntryKind } from '../entries';
import { fetchPicked, positionPickerParams, userPickerParams } from '../pickers';

type EditorName = 'WorkflowEdit' | 'WorkflowMultiLineEdit';

interface Pick {
  kind: EntryKind;
  title: string;
  taken: readonly number[];
  selected?: readonly number[];
  /** Not called for an empty choice. */
  onPicked: (entries: ApproverEntry[]) => void;
}

/** Opens a picker, whose choice comes back through the comment screen with its reason. */
export function usePicking(Root: EditorName): (pick: Pick) => void {
  const navigator = useNavigator();
  const asked = useRef<Pick>(undefined);

  useHandBack<'WorkflowMultiLineEdit'>(({ selected = [], reason = '' }) => {
    const ids = asNumbers(selected);
    if (!asked.current || ids.length === 0) return;
    const { kind, onPicked } = asked.current;
    onPicked(ids.map((id) => entryOf(kind, id, reason)));
    fetchPicked(kind, ids);
  });

  return (pick) => {
    // A second tap, on another cell, must not redirect the picker that is opening.
    if (!navigator.isFocused()) return;
    asked.current = pick;
    const { kind, title, taken, selected } = pick;
    const way = { edit_type: 'submit_approver', Root } as const;
    if (kind === 'position') navigator.push('LongWebConfigPicker', { ...positionPickerParams(title, taken), ...way });
    else navigator.push('UserPicker', { ...userPickerParams(title, taken, selected), ...way });
  };
}
