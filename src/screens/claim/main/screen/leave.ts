import type { ClaimScreen } from './types';

/** Leaves the screen; a list or the inbox that it returns to loads afresh. */
export function goBack({ params: { GoBackFlag, Root }, navigator }: ClaimScreen): void {
  if (Root && !GoBackFlag) navigator.handBackChange(Root);
  else navigator.goBack();
}

/** From a related document back to the one that is being approved. */
export function backToRoot({ params: { GoBackFlag, Root }, navigator }: ClaimScreen): void {
  if (Root) navigator.handBack(Root);
  else if (GoBackFlag) navigator.goBack();
}
