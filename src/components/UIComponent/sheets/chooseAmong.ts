import { confirm } from '@/services/alerts';
import type { Choice } from './ChoiceSheet';
import type { ModalService } from './ModalProvider';

interface OfferedChoice extends Choice {
  /** When it is the only one, the user is asked before it is taken. */
  alertFlag?: boolean;
}

/** Several choices open in a sheet; a single one is taken at once. */
export async function chooseAmong(
  modal: Pick<ModalService, 'showActionSheet'>,
  options: readonly OfferedChoice[],
  title?: string,
): Promise<unknown> {
  const [only] = options;
  if (options.length > 1) return modal.showActionSheet({ title, options });
  if (!only?.alertFlag || (await confirm({ title: only.name }))) return only?.onPress?.();
}
