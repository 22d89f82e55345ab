export interface FailedResponse {
  status: number;
  headers: Record<string, string>;
  data: unknown;
  /** The final address, query included. */
  url: string;
  /** The body and the query as they were sent. Headers are not kept: they carry the token. */
  request: { data?: unknown; params?: object };
}

export type FailureKind = 'answered' | 'network' | 'timeout' | 'other';

/** What a request rejects with. Only the kind "answered" has a `response`. */
export class RequestFailure extends Error {
  override readonly name = 'RequestFailure';
  readonly kind: FailureKind;
  readonly response?: FailedResponse;

  constructor(kind: FailureKind, message: string, response?: FailedResponse) {
    super(message);
    this.kind = kind;
    this.response = response;
  }
}
