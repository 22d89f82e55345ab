import type { UnknownRecord } from '@contract/base';
import type { NavigationPageType, StackScreenName } from '../names';

/** What any opener can tell any child about the way back. */
export interface RouteReturnParams {
  /** The screen to return to when done. */
  Root?: NavigationPageType;
  /** A more exact target than `Root`, for the children that read it. */
  Path?: NavigationPageType;
  /** Simply go back one screen when done. */
  GoBackFlag?: boolean;
  /** For a chooser that leads on: the screen to open next, with `Root` passed on. */
  Push?: StackScreenName;
  /** Like `Push`, but returns to that screen if it is open. */
  Navi?: NavigationPageType;
  /** Copied by a picker into the `ModifyParams` that it hands back. */
  InitParams?: UnknownRecord;
  /** Draw as a card over the opener. */
  ModalFlag?: boolean;
}
