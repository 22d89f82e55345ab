import { useRef } from 'react';
import { showFailureOf } from '@/services/failures';
import { useHandBack, useOnFocus } from '@/services/navigation';

/** Once an editor has come back with a change, the list loads afresh whenever it gets the focus. */
export function useRefreshFlag(reload: () => Promise<unknown>, isOutdated = () => false): void {
  const flagged = useRef(false);
  useOnFocus(() => {
    if (flagged.current || isOutdated()) showFailureOf(reload());
  });
  useHandBack<'MeDelegation'>(({ refreshFlag }) => {
    if (!refreshFlag || flagged.current) return;
    flagged.current = true;
    if (!isOutdated()) showFailureOf(reload());
  });
}
