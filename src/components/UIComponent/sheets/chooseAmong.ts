import type { Choice } from './ChoiceSheet';
import type { ModalService } from './ModalProvider';

/** Several choices open in a sheet; the only one is taken without asking. */
export function chooseAmong(modal: Pick<ModalService, 'showActionSheet'>, options: readonly Choice[]): unknown {
  return options.length > 1 ? modal.showActionSheet({ options }) : options[0]?.onPress?.();
}
