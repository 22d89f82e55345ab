import { Platform } from 'react-native';
import { parseJson } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { uploadMiniapiError } from '../api/diagnostics';
import { logEvent } from '../host/analytics';
import type { FailedResponse } from '../http/RequestFailure';

const TRACE_HEADER = 'x-vantora-trace-id';

function traceText({ headers }: FailedResponse): string {
  const id = headers[TRACE_HEADER];
  return id === undefined ? '' : `Trace ID: ${id}`;
}

/** What a user can pass on to support: the trace id, the status and the path. */
export function describeServerError(response: FailedResponse): string {
  const path = addressWithoutPasswords(response.url).replace(/^https?:\/\/[^/]+(?=\/)/i, '');
  const request = path ? `${response.status} - ${path}` : String(response.status);
  return [traceText(response), request].filter(Boolean).join('\n');
}

const isPassword = (name: string) => /password$/i.test(name);

/** Some operations carry a record as JSON text inside their body, so texts are searched too. */
function withoutPasswords(value: unknown): string | undefined {
  return JSON.stringify(value, (name, member: unknown) => {
    if (isPassword(name)) return undefined;
    const nested = typeof member === 'string' ? parseJson(member) : undefined;
    return typeof nested === 'object' && nested !== null ? withoutPasswords(nested) : member;
  });
}

function addressWithoutPasswords(address: string): string {
  const [path = '', query = ''] = address.split('?');
  const pairs = query.split('&').filter((pair) => pair && !isPassword(pair.split('=')[0] ?? ''));
  return pairs.length > 0 ? `${path}?${pairs.join('&')}` : path;
}

/** Tells the analytics service and the error collection, without waiting. A failed report is dropped. */
export function reportServerError(response: FailedResponse): void {
  const { data, params } = response.request;
  const report = {
    trace_id: traceText(response),
    request_url: addressWithoutPasswords(response.url),
    data: withoutPasswords((typeof data === 'string' ? parseJson(data) : undefined) ?? data ?? undefined),
    params: withoutPasswords(params),
    platform: Platform.OS,
  };
  logEvent('network_error_500', report);
  uploadMiniapiError(report).catch(ignoreFailure);
}
