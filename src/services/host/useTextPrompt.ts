import { useState } from 'react';
import type { NativePickerParams } from '@contract/host';
import { TextPrompt } from './TextPrompt';
import { useHostEvent } from './useHostEvent';

/** Gives the function that opens a `TextPrompt`. `take` gets its text, and answers whether it is done with it. */
export function useTextPrompt<Subject = undefined>(
  name: string,
  take: (text: string, subject?: Subject) => Promise<boolean>,
) {
  const [prompt] = useState(() => new TextPrompt<Subject>(name));

  useHostEvent('ValueChange', async ({ pop_text_input: answer }) => {
    if (answer?.name === name) await prompt.deliver(answer.input_text ?? '', take);
  });

  return (params: NativePickerParams, subject?: Subject) => prompt.ask(params, subject);
}
