import type { NativePickerParams } from '@contract/host';
import { _ShowNativePicker_ } from './pickers';

/**
 * The host's text popup, which closes before anybody knows what becomes of its text. A text that wasn't taken, as after
 * a failed request, is what the next popup starts with. A screen with plain hooks calls `useTextPrompt`.
 */
export class TextPrompt<Subject = undefined> {
  private question: { subject?: Subject; unsent?: string } = {};

  constructor(private readonly name: string) {}

  /** Where the text can be about several things, one `subject`'s text is not offered for another. */
  ask(params: NativePickerParams, subject?: Subject): void {
    if (subject !== this.question.subject) this.question = { subject };
    const { unsent } = this.question;
    _ShowNativePicker_(null, this.name, 'pop_text_input', {
      ...params,
      ...(unsent !== undefined && { input_text: unsent }),
    });
  }

  /** `take` answers whether it is done with the text. */
  async deliver(text: string, take: (text: string, subject?: Subject) => Promise<boolean>): Promise<void> {
    const { question } = this;
    question.unsent = text;
    if (await take(text, question.subject)) question.unsent = undefined;
  }
}
