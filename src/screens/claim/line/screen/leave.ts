import type { LineScreen } from './types';

/** The editor hands nothing back: its results are in the store. */
export function leave({ params, navigator }: LineScreen): void {
  if (params.Root) navigator.handBack(params.Root);
  else navigator.goBack();
}
