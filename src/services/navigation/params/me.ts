/** The Me tab and the screens behind it. */
import type { MeListItem } from '@contract/api/me';
import type { ReturnTo } from '../declared';
import type { ItemAnswer, Refresh } from '../results';

/**
 * Merges into the shared interfaces of `../declared`, so a screen name repeated elsewhere with a
 * different type fails to compile.
 */
declare module '../declared' {
  interface Takes {
    MeInfo: { GoBackFlag?: boolean; Root?: ReturnTo };
    MeWechat: { me_list?: readonly MeListItem[] };
  }

  interface Receives {
    /**
     * `selected` has no known type, so the reader must narrow it before use.
     */
    MeInfo: Refresh & ItemAnswer & { selected?: unknown };
  }
}
