/** The page-navigation protocol, by which the chat page lists and opens the client's pages. */

export const NAVIGATION_NAMESPACE = 'vantora.navigation';
export const ENVIRONMENT_NAMESPACE = 'vantora.environment';
export const NAVIGATION_VERSION = 1;
export const PAGE_REQUEST_TIMEOUT_MS = 15000;
export const MAX_LIST_QUERY_LENGTH = 200;

export const NavigationMessageType = {
  BridgeHello: 'bridge.hello',
  BridgeReady: 'bridge.ready',
  PageList: 'page.list',
  PageOpen: 'page.open',
  PageResult: 'page.result',
} as const;

export const PageOpenSource = { AgentTool: 'agent_tool', UserLink: 'user_link' } as const;

export const PageStatus = {
  Ok: 'ok',
  /** Handed to the navigator or the panel. It doesn't say that the page loaded. */
  Dispatched: 'dispatched',
  Unsupported: 'unsupported',
  Failed: 'failed',
  /** The same request may be sent again. */
  Unknown: 'unknown',
} as const;
export type PageStatus = (typeof PageStatus)[keyof typeof PageStatus];

export type PageCode = `page.${
  | 'invalid_request'
  | 'invalid_target'
  | 'unsupported'
  | 'candidate_stale'
  | 'auth_context_unavailable'
  | 'sso_unavailable'
  | 'sso_unsupported'
  | 'context_changed'
  | 'result_unknown'
  | 'request_conflict'
  | 'request_limit'
  | 'host_failed'}`;

export type PageTarget =
  { kind: 'web'; url: string } | { kind: 'vantora'; entryRef: string } | { kind: 'vantora'; path: string };

export interface PageCandidate {
  entryRef: string;
  title: string;
  category?: string;
}

export interface PageList {
  candidates: PageCandidate[];
  nextOffset: number | null;
}

export interface PageOpenResult {
  requestId: unknown;
  status: PageStatus;
  code?: string;
}

/** The checks never throw: a refusal is a value, and travels to the chat page. */
export type Checked<Value> = { ok: true; value: Value } | { ok: false; code: PageCode };

export const accept = <Value>(value: Value) => ({ ok: true, value }) as const;
export const refuse = (code: PageCode) => ({ ok: false, code }) as const;
