import { useState } from 'react';
import type { Flag, Id } from '@contract/base';
import { isYes } from '@/common/json';
import { t } from '@/i18n';
import { _NetworkError_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';

/** The favourites switched on this screen, laid over the flags that the records came with. */
export function useFavouriteMarks() {
  const [switched, setSwitched] = useState<Record<Id, Flag | undefined>>({});
  const isMarked = (id: Id, recordFlag: unknown) => isYes(switched[id] ?? recordFlag);

  /** Answers whether the server took it; if not, the mark stays. */
  async function flip(id: Id, recordFlag: unknown, save: (flag: Flag) => Promise<unknown>): Promise<boolean> {
    const flag: Flag = isMarked(id, recordFlag) ? 'N' : 'Y';
    try {
      ensureAccepted(await withBusy(save(flag), t('HUD.Updating')));
    } catch (failure) {
      _NetworkError_(failure);
      return false;
    }
    setSwitched((before) => ({ ...before, [id]: flag }));
    return true;
  }

  return { isMarked, flip };
}
