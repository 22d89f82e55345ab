import type { AnalyticsEvent } from '@contract/host';
import { ignoreFailure } from '@/common/promises';
import { Analytics } from './nativeModules';

/** Logs a usage event without waiting. Statistics are never worth disturbing the user for. */
export function logEvent(name: AnalyticsEvent, params: object = {}): void {
  const log = async () => Analytics?.logEvent(name, params);
  log().catch(ignoreFailure);
}
