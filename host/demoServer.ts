import type { DemoRoutes } from '@contract/demo';
import { asRecord, asText } from '@/common/json';

type Body<Route extends keyof DemoRoutes> = DemoRoutes[Route] extends { body: infer Given } ? Given : undefined;

/** Fetches from the demo server. A refusal rejects with the server's own words. */
export async function fetchFromServer(address: string, init: RequestInit = {}, token?: string): Promise<Response> {
  const headers = new Headers(init.headers);
  if (token) headers.set('Authorization', `Bearer ${token}`);
  const response = await fetch(address, { ...init, headers });
  if (response.ok) return response;
  const { detail, resMsg, title } = asRecord(await response.text());
  throw new Error(asText(detail || resMsg || title) || `HTTP ${response.status}`);
}

export function encodeBody(body: unknown): RequestInit {
  if (body === undefined || body instanceof FormData) return { body };
  return { body: JSON.stringify(body), headers: { 'Content-Type': 'application/json' } };
}

/** Calls a control route of the demo server: by default of the one that served this page. */
export async function callDemo<Route extends keyof DemoRoutes>(
  route: Route,
  body?: Body<Route>,
  { origin = '', token, query }: { origin?: string; token?: string; query?: Record<string, string> } = {},
): Promise<DemoRoutes[Route]['answer']> {
  const [method, path] = route.split(' ');
  const address = `${origin}/${path}?${new URLSearchParams(query)}`;
  const response = await fetchFromServer(address, { method, ...encodeBody(body) }, token);
  return response.json();
}
