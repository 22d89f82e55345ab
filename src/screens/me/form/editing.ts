/** What the editors of a bank account and of a certificate share. */
import type { Id, Maybe } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import { t } from '@/i18n';
import { _HandleError_, type Question } from '@/services/alerts';
import type { Navigator, Receiver, SelectionAnswer } from '@/services/navigation';

export const remindOfRequired = () => _HandleError_(t('MeBankAccountEditScreen.Remind'));

export function deleteQuestion(): Question {
  return { title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true };
}

interface ListChoice {
  type: string;
  selected: Maybe<readonly Id[]>;
  MultiFlag: boolean;
}

/** The answer comes as `selected`, with the list's `type`. */
export function pickFromList(
  navigator: Navigator,
  Root: Receiver<SelectionAnswer>,
  { end_user_column_name: title }: ColumnDefinition,
  choice: ListChoice,
): void {
  navigator.push('LongWebConfigPicker', {
    ...choice,
    edit_type: 'user_card',
    scope: { enabled_flag: 'Y' },
    title,
    Root,
  });
}
