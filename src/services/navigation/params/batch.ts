/** The screens that work on many claim lines at once. */
import type { Id } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { ReturnTo } from '../declared';
import type { ColumnAnswer, FieldAnswer } from '../results';

interface PickedLines {
  /** Places in the working copy's `claim_line`, in the order of picking. */
  selected_index: readonly number[];
}

declare module '../declared' {
  interface Takes {
    LineBatchPicker: {
      Root: ReturnTo;
      header_type_id?: number;
      ApproveFlag?: boolean;
      ApproveHistoryFlag?: boolean;
      validRuleIds?: readonly number[];
      ruleRoleEnabled?: boolean;
      /** The lines are picked to get one expense, which only those of `validTypeWithExpense` can. */
      ExpenseBindingFlag?: boolean;
      validTypeWithExpense?: readonly Id[];
    };
    LineBatchEditManager: PickedLines & { Root?: ReturnTo };
    LineBatchEdit: PickedLines & {
      column: ColumnDefinition;
      /** The value that the lines share. */
      batch_value?: unknown;
    };
  }

  interface Receives {
    LineBatchEdit: ColumnAnswer & FieldAnswer;
  }
}
