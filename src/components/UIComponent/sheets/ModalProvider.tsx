import { createContext, useContext, useMemo, useState, type ReactNode } from 'react';
import { ActionSheetModal, type ModalOption } from './ActionSheetModal';
import { ChoiceSheet, type Choices } from './ChoiceSheet';

export interface ModalService {
  /** Offers actions as tiles. An empty list opens nothing. */
  openModal(options: readonly ModalOption[]): void;
  /** Offers actions as text rows above a cancel row. */
  showActionSheet(choices: Choices): void;
  closeModal(): void;
}

type Content = { kind: 'tiles'; options: readonly ModalOption[] } | { kind: 'rows'; choices: Choices };

const ModalContext = createContext<ModalService | null>(null);

/** The client's one sheet of actions, opened from anywhere through `useModal`. */
export function ModalProvider({ children }: { children: ReactNode }) {
  // The content outlives `open`, so that the sheet isn't empty while it slides out.
  const [content, setContent] = useState<Content>();
  const [open, setOpen] = useState(false);
  const service = useMemo<ModalService>(
    () => ({
      openModal(options) {
        setContent({ kind: 'tiles', options });
        setOpen(options.length > 0);
      },
      showActionSheet(choices) {
        setContent({ kind: 'rows', choices });
        setOpen(true);
      },
      closeModal: () => setOpen(false),
    }),
    [],
  );
  return (
    <ModalContext value={service}>
      {children}
      {content?.kind === 'tiles' && (
        <ActionSheetModal open={open} options={content.options} onClose={service.closeModal} />
      )}
      {content?.kind === 'rows' && <ChoiceSheet open={open} {...content.choices} onClose={service.closeModal} />}
    </ModalContext>
  );
}

export function useModal(): ModalService {
  const service = useContext(ModalContext);
  if (!service) throw new Error('useModal must be used within a ModalProvider');
  return service;
}
