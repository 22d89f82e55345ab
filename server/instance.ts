import type { ReceivedRequest } from '@contract/demo';
import { Faults } from './http/faults';
import { Sessions } from './http/sessions';
import { stateIn } from './situations';
import type { State } from './state';

/** What one running server holds. Two servers in one process share nothing. */
export class Instance {
  readonly sessions = new Sessions();
  readonly faults = new Faults();
  state: State;
  received: ReceivedRequest[] = [];

  constructor(situation?: string) {
    this.state = stateIn(situation);
  }

  reset(situation?: string): void {
    this.state = stateIn(situation);
    this.received = [];
    this.faults.clear();
  }
}
