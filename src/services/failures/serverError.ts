import { Platform } from 'react-native';
import { logEvent } from '../analytics';
import { uploadMiniapiError } from '../api/diagnostics';
import type { FailedResponse } from '../http/RequestFailure';

const TRACE_HEADER = 'x-vantora-trace-id';

function traceText({ headers }: FailedResponse): string {
  const id = headers[TRACE_HEADER];
  return id === undefined ? '' : `Trace ID: ${id}`;
}

/** What a user can pass on to support: the trace id, the status and the path. */
export function describeServerError(response: FailedResponse): string {
  const path = response.url.replace(/^https?:\/\/[^/]+(?=\/)/i, '');
  const request = path ? `${response.status} - ${path}` : String(response.status);
  return [traceText(response), request].filter(Boolean).join('\n');
}

function parsedIfJson(body: unknown): unknown {
  try {
    return typeof body === 'string' ? JSON.parse(body) : body;
  } catch {
    return body;
  }
}

function withoutPasswords(value: unknown): string | undefined {
  return JSON.stringify(parsedIfJson(value), (name, member: unknown) => (/password$/i.test(name) ? undefined : member));
}

/** Tells the analytics service and the error collection, without waiting. A failed report is dropped. */
export function reportServerError(response: FailedResponse): void {
  const report = {
    trace_id: traceText(response),
    request_url: response.url,
    data: withoutPasswords(response.request.data ?? undefined),
    params: withoutPasswords(response.request.params),
    platform: Platform.OS,
  };
  logEvent('network_error_500', report);
  uploadMiniapiError(report).catch(() => {});
}
