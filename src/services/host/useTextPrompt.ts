import { useRef } from 'react';
import type { NativePickerParams } from '@contract/host';
import { showFailureOf } from '../failures';
import { _ShowNativePicker_ } from './pickers';
import { useHostEvent } from './useHostEvent';

/**
 * Asks for a text in the host's popup, about a `subject` where there are several. `take` answers whether it is done
 * with the text. If it isn't, as after a failed request, the next popup for that subject starts with it.
 */
export function useTextPrompt<Subject = undefined>(
  name: string,
  take: (text: string, subject?: Subject) => Promise<boolean>,
) {
  const asked = useRef<{ subject?: Subject; unsent?: string }>({});

  async function deliver(text: string) {
    const question = asked.current;
    question.unsent = text;
    if (await take(text, question.subject)) question.unsent = undefined;
  }

  useHostEvent('ValueChange', ({ pop_text_input: answer }) => {
    if (answer?.name === name) showFailureOf(deliver(answer.input_text ?? ''));
  });

  return (params: NativePickerParams, subject?: Subject) => {
    if (subject !== asked.current.subject) asked.current = { subject };
    const { unsent } = asked.current;
    _ShowNativePicker_(null, name, 'pop_text_input', { ...params, ...(unsent && { input_text: unsent }) });
  };
}
