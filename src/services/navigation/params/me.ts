/** The Me tab and the screens behind it. */
import type { MeListItem } from '@contract/api/me';
import type { ItemAnswer, Refresh } from '../results';

declare module '../declared' {
  interface Takes {
    MeWechat: { me_list?: readonly MeListItem[] };
  }

  interface Receives {
    MeInfo: Refresh & ItemAnswer & { selected?: unknown };
  }
}
