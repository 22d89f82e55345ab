import { useRef, useState } from 'react';
import type { ColumnDefinition } from '@contract/columns';
import { memberOf } from '@/common/json';
import type { ColumnForm } from './form';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { endEditing } from '@/services/endEditing';
import { useHandBack, useEntryGuard } from '@/services/navigation';

export interface RecordForm<Fields> extends ColumnForm {
  /** For drawing. */
  record: Fields;
  change(changes: Partial<Fields> | ((latest: Fields) => Partial<Fields>)): void;
  /** For saving: the record with what is still being typed. */
  finish(): Fields;
  /** Runs the work that ends the screen, once for two taps. Back waits for it. */
  submit(work: () => Promise<unknown>): Promise<void>;
}

/** For telling whether anything was entered: an emptied field is as good as one that was never filled. */
const contentOf = (record: object) =>
  JSON.stringify(record, (_name, value: unknown) => (value === '' || value === null ? undefined : value));

/**
 * A record that lives in its screen until it is saved; going back asks before it drops entries. The plain answers of
 * pickers go into it by themselves.
 */
export function useRecordForm<Fields extends object>(Root: ColumnForm['Root'], initial: Fields): RecordForm<Fields> {
  const [start] = useState(initial);
  const [record, setRecord] = useState(start);
  const latest = useRef(record);
  function finish() {
    endEditing();
    return latest.current;
  }
  const { navigator, finish: submit } = useEntryGuard(() => contentOf(finish()) !== contentOf(start));

  const change: RecordForm<Fields>['change'] = (changes) => {
    latest.current = { ...latest.current, ...(typeof changes === 'function' ? changes(latest.current) : changes) };
    setRecord(latest.current);
  };
  const set = (name: string, value: unknown) => change({ [name]: value } as Partial<Fields>);
  const valueOf = (column: ColumnDefinition) => memberOf(latest.current, column.application_column_name);

  useHandBack<'MeAddDelegation'>(({ ModifyParams }) => {
    if (ModifyParams?.application_column_name) set(ModifyParams.application_column_name, ModifyParams.new_value);
  });

  return {
    navigator,
    calendar: useCalendarSheet(),
    Root,
    record,
    change,
    valueOf,
    write: async (column, changed) => set(column.application_column_name, changed(valueOf(column))),
    finish,
    submit,
  };
}
