export interface FailedResponse {
  status: number;
  headers: Record<string, string>;
  data: unknown;
  /** The final address, query included. */
  url: string;
  /** The body and the query as they were sent. Headers are not kept: they carry the token. */
  request: { data?: unknown; params?: object };
}

/**
 * - "answered": with a status outside 200-299.
 * - "refused": with a status of success, but a body that says no.
 * - "unreadable": with a status of success, but by somebody else, such as a hotel's sign-in page.
 */
export type FailureKind = 'answered' | 'refused' | 'unreadable' | 'network' | 'timeout' | 'other';

/** What a request rejects with. Only the kinds "answered" and "refused" have a `response`. */
export class RequestFailure extends Error {
  override readonly name = 'RequestFailure';
  readonly kind: FailureKind;
  readonly response?: FailedResponse;
  /** The request was to change nothing. */
  isOfReading = false;

  constructor(kind: FailureKind, message: string, response?: FailedResponse) {
    super(message);
    this.kind = kind;
    this.response = response;
  }
}
