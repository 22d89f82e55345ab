import { useState } from 'react';
import { unique } from '@/common/lists';
import { getIdsInUse } from '@/services/document/lineBindings';
import { readSlot } from '@/services/document/slots';
import { useOnFocus } from '@/services/navigation';
import type { PoolParams } from '../pool';

/**
 * Adds to `occupied` what the claim has taken since the pool opened. The phone's back key leads from the quick look
 * to the pool, and the server knows nothing of unsaved lines: it would let their records be deleted or merged away.
 */
export function useOccupied(params: PoolParams): PoolParams {
  const [occupied, setOccupied] = useState(params.occupied);
  useOnFocus(() => {
    if (!params.HeaderImportFlag) return;
    setOccupied(unique([...(params.occupied ?? []), ...getIdsInUse(readSlot('main').claim, 'expense_id')]));
  });
  return { ...params, occupied };
}
