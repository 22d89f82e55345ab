import type { NativePickerKind, NativePickerParams, ValueChangeEvent } from '@contract/host';
import { parseJson } from '@/common/json';
import { unreadable } from '../api/answers';
import { ReactActionHandler } from './nativeModules';

/** Opens a picker, page or scanner of the host. Its answer, if any, is a `ValueChange` event under `key`. */
export function _ShowNativePicker_(
  value: string | null,
  key: string,
  kind: NativePickerKind,
  params: NativePickerParams | null = {},
): void {
  ReactActionHandler.showNativePicker(value, key, kind, params);
}

/** Which picker answered, and with what text; the same for picked values and typed-in popups. */
export function readPickerAnswer(event: ValueChangeEvent): { key: string; value: string } | undefined {
  if (event.pop_text_input) return { key: event.pop_text_input.name, value: event.pop_text_input.input_text };
  const [entry] = Object.entries(event.value ?? {});
  return entry && { key: entry[0], value: entry[1] };
}

/** The list in an answer. One that can't be read is a failure: taken for an empty list, it would wipe what is there. */
export function readPickedList(answer: unknown): unknown[] {
  const list = typeof answer === 'string' ? parseJson(answer) : answer;
  if (!Array.isArray(list)) throw unreadable();
  return list;
}
