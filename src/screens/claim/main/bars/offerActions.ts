import { confirm } from '@/services/alerts';
import { showFailureOf } from '@/services/failures';
import type { Choice } from '@/components/UIComponent/sheets/ChoiceSheet';
import type { ClaimScreen } from '../screen/types';

export interface OfferedAction extends Choice {
  /** When it is the only one, the user is asked before it runs. */
  alertFlag?: boolean;
}

/** Several actions open in a sheet; a single one just runs. */
export async function offerActions(
  screen: ClaimScreen,
  options: readonly OfferedAction[],
  title?: string,
): Promise<void> {
  const [only] = options;
  if (options.length > 1) screen.modal.showActionSheet({ title, options });
  else if (only && (!only.alertFlag || (await confirm({ title: only.name })))) showFailureOf(only.onPress?.());
}
