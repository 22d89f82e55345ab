/*
 * Tests the recorder and its locator together, without a screen or a real map page. The helper
 * opens a recorder, plays the page's part by sending messages, and records the scripts the locator
 * injects. Fake timers make the wait for a fix run at once, so each step must be advanced by hand.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { t } from '@/i18n';
import { getCurrentTripRecord, tripRecord } from '@/services/api/trips';
import { testNavigator } from '@/services/navigation/testNavigator';
import { FIX_TIMEOUT_MS } from './Locator';
import { TripRecorder } from './TripRecorder';

vi.mock('@/services/api/trips');
// Permission is granted throughout, so each request for a fix reaches the page.
vi.mock('@/services/host/location', () => ({ mayLocate: async () => true }));

/**
 * Has no address on purpose: a fix like this makes the locator ask the page to resolve one.
 */
const HERE = { longitude: 121, latitude: 31 };

/** A recorder whose map is ready, and whose page answers only what the test tells it to. */
async function open(current: Awaited<ReturnType<typeof getCurrentTripRecord>> = { points: [] }) {
  vi.mocked(getCurrentTripRecord).mockResolvedValue(current);
  vi.mocked(tripRecord).mockResolvedValue({
    status: 200,
    headers: {},
    data: { resCode: 200000, data: { trip_id: 5 } },
  });
  const recorder = new TripRecorder(testNavigator());
  const scripts: string[] = [];
  async function tell(type: string, data = {}) {
    // Advancing by 0 ms lets waiting promises run, so the script is injected before its answer
    // comes; the second time lets the answer take effect.
    await vi.advanceTimersByTimeAsync(0);
    recorder.locator.handleCheckInMapMessage(JSON.stringify({ type, data }));
    await vi.advanceTimersByTimeAsync(0);
  }
  recorder.locator.attach({ injectJavaScript: (script) => scripts.push(script) });
  await recorder.load();
  await tell('map-ready');
  // 'map-ready' has started a fix for display, without a request id. This answer ends it, so tests
  // begin with nothing being located and the first check-in gets request 1.
  await tell('amap-location', { ...HERE, address: 'Pier' });
  return { recorder, tell, calls: (name: string) => scripts.filter((script) => script.includes(name)).length };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers().resetAllMocks());

it('two presses make one fix and one start, on an empty track', async () => {
  // The finished trip brings an id and two points, neither of which may reach the new trip.
  const { recorder, tell, calls } = await open({ id: 4, trip_status: 'FINISHED', points: [HERE, HERE] });
  const presses = [recorder.startTrip(), recorder.startTrip()];
  await tell('amap-location', { ...HERE, requestId: 1 });
  await tell('address-resolved', { ...HERE, address: 'Quay', requestId: 1 });
  await Promise.all(presses);
  // One request for both presses, none with id 2, and one look-up of the address the fix lacked.
  expect([calls('locateByAmap(1)'), calls('locateByAmap(2)'), calls('resolveCheckInAddress')]).toEqual([1, 0, 1]);
  expect(vi.mocked(tripRecord).mock.calls).toEqual([
    [{ flag: 'START', point: expect.objectContaining({ place_name: 'Quay', accuracy_meter: '0' }) }],
  ]);
  expect(recorder.getState()).toMatchObject({ isRunning: true, tripId: 5, trackPoints: [HERE] });
});

it('gives a fix up after 15 seconds, and takes its late answer for no later request', async () => {
  const { recorder, tell } = await open();
  const first = recorder.startTrip();
  await vi.advanceTimersByTimeAsync(FIX_TIMEOUT_MS);
  await first;
  expect(recorder.locator.getState()).toMatchObject({ locating: false, errorText: t('claim.GeolocationUnavailable') });

  const second = recorder.startTrip();
  // Both messages belong to request 1, which has timed out, while request 2 is waiting. The
  // location may be shown, but neither may settle request 2.
  await tell('amap-location', { ...HERE, address: 'Pier', requestId: 1 });
  await tell('amap-location-error', { requestId: 1 });
  expect(recorder.locator.getState().locating).toBe(true);

  // Closing settles request 2 without a location, so second resolves although its answer comes too
  // late.
  recorder.close();
  await tell('amap-location', { ...HERE, address: 'Pier', requestId: 2 });
  await second;
  expect(tripRecord).not.toHaveBeenCalled();
});

it('a fix for display that never comes frees the buttons again', async () => {
  const { recorder } = await open();
  // No check-in waits for this fix, so the timeout alone must clear locating.
  recorder.locator.relocate(true);
  await vi.advanceTimersByTimeAsync(FIX_TIMEOUT_MS);
  expect(recorder.locator.getState()).toMatchObject({ locating: false, errorText: t('claim.GeolocationUnavailable') });
});
