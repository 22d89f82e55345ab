import type { NativePickerParams, ValueChangeEvent } from '@contract/host';
import { emit } from '../native/events';
import { say } from '../ui/say';

/** What the client asked for, and the way to put the picker away. */
export interface PickerProps {
  value: string;
  /** The key under which the answer goes back. */
  name: string;
  kind: string;
  params: NativePickerParams;
  close: () => void;
}

export function answer({ name, close }: PickerProps, value: string, more?: ValueChangeEvent): void {
  close();
  emit('ValueChange', { value: { [name]: value }, ...more });
}

export const columnTitle = ({ params }: PickerProps) => params.end_user_column_name || say('Choose', '请选择');
