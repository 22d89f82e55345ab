import type { ReactNode } from 'react';
import { Modal } from 'react-native';

interface TopLayerProps {
  /** Hears Android's back key. */
  onRequestClose: () => void;
  children: ReactNode;
}

/** Draws over the whole window for as long as it is mounted. */
export function TopLayer({ onRequestClose, children }: TopLayerProps) {
  return (
    <Modal transparent statusBarTranslucent animationType="none" onRequestClose={onRequestClose}>
      {children}
    </Modal>
  );
}
