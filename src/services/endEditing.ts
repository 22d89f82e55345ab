import { Keyboard } from 'react-native';
import { finishDrafts } from './TextDraft';

/**
 * Makes the focused text cell hand over what was typed, before this returns, and dismisses the
 * keyboard. Call it first when saving, submitting or leaving: on a phone the blur comes too late.
 */
export function endEditing(): void {
  finishDrafts();
  Keyboard.dismiss();
}
