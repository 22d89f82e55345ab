import type { HostEvents } from '@contract/host';
import type { Whereabouts } from './whereabouts';
import type { SignInSettings } from './settings';

export interface HostCall {
  method: string;
  args: unknown[];
}

/** What the side panel and the journeys can do to the phone from outside. */
export interface PhoneRemote {
  emit<Name extends keyof HostEvents>(name: Name, event: HostEvents[Name]): void;
  /** Android's back key. */
  pressBack(): void;
  /** A desktop has no keyboard on its screen, so this one comes only when it is asked for. */
  setKeyboard(visible: boolean): void;
  changeWhereabouts(changes: Partial<Whereabouts>): void;
  /** Signs in anew and opens the client again, without loading the page. */
  reopen(changes: SignInSettings): void;
  /** The client's latest calls to the host, oldest first. */
  calls: HostCall[];
}

declare global {
  interface Window {
    /** Stands once the phone has started. */
    phone?: PhoneRemote;
  }
}
