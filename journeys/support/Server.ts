import type { Fault } from '@contract/demo';
import { callDemo } from '../../host/demoServer';

/** The journey's own demo server. */
export class Server {
  constructor(readonly origin: string) {}

  /** Starts the company afresh in a named situation. */
  reset(situation?: string) {
    return callDemo('POST demo/reset', { situation }, this);
  }

  async fault(fault: Fault): Promise<void> {
    await callDemo('POST demo/faults', fault, this);
  }

  async clearFaults(): Promise<void> {
    await callDemo('DELETE demo/faults', undefined, this);
  }

  /** What the client has asked so far, oldest first, narrowed to the paths that contain `path`. */
  requests(path = '', method = '') {
    return callDemo('GET demo/requests', undefined, { origin: this.origin, query: { path, method } });
  }

  /** What those requests carried. */
  async bodies(path: string, method?: string) {
    return (await this.requests(path, method)).map(({ body }) => body);
  }

  async lastBody(path: string, method?: string) {
    return (await this.bodies(path, method)).at(-1);
  }
}
