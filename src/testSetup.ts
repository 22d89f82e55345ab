/** What every unit test stands on: a host that only records its calls, and neither keyboard nor storage. */
import { vi, type Mock } from 'vitest';

function recordingModule(): Record<string, Mock> {
  return new Proxy<Record<string, Mock>>({}, { get: (methods, name: string) => (methods[name] ??= vi.fn()) });
}

vi.mock('@/services/host/nativeModules', () => ({
  ReactActionHandler: recordingModule(),
  Analytics: recordingModule(),
}));
vi.mock('@/services/endEditing', () => ({ endEditing: vi.fn() }));
vi.mock('@react-native-async-storage/async-storage', () => ({}));
vi.mock('@react-native-clipboard/clipboard', () => ({ default: recordingModule() }));
