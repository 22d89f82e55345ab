import { useEffect, type ReactNode } from 'react';
import { Keyboard } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

/**
 * No `Modal` here: iOS presents one thing at a time, and would refuse the card or the host's picker that a choice
 * opens while its sheet is still sliding out.
 */
export function TopLayer({ children }: { children: ReactNode }) {
  useEffect(() => Keyboard.dismiss(), []);
  return <FullWindowOverlay>{children}</FullWindowOverlay>;
}
