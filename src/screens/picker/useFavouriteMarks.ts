import { useState } from 'react';
import type { Flag, Id } from '@contract/base';
import { isYes } from '@/common/json';
import { t } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { send } from '@/services/sending';

/** The favourites switched on this screen, laid over the flags that the records came with. */
export function useFavouriteMarks() {
  const navigator = useNavigator();
  const [switched, setSwitched] = useState<Record<Id, Flag | undefined>>({});
  const isMarked = (id: Id, recordFlag: unknown) => isYes(switched[id] ?? recordFlag);

  /** Answers whether the server took it; if not, the mark stays. */
  async function flip(id: Id, recordFlag: unknown, save: (flag: Flag) => Promise<unknown>): Promise<boolean> {
    const flag: Flag = isMarked(id, recordFlag) ? 'N' : 'Y';
    const { done } = await send(navigator, { busy: t('HUD.Updating'), request: () => save(flag) });
    if (done) setSwitched((before) => ({ ...before, [id]: flag }));
    return done;
  }

  return { isMarked, flip };
}
