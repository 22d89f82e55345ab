/** The Me tab and the screens behind it. */
import type { ItemAnswer, Refresh } from '../results';

declare module '../declared' {
  interface Receives {
    MeInfo: Refresh & ItemAnswer & { selected?: unknown };
  }
}
