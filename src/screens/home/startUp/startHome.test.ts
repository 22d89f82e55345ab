/*
 * Runs prepareHome with its services mocked and checks how often the trip record is asked for over
 * several refreshes.
 */
import { expect, it, vi } from 'vitest';
import { getCurrentTripRecord } from '@/services/api/trips';
import { testNavigator } from '@/services/navigation/testNavigator';
import { prepareHome } from './startHome';

vi.mock('@/services/api/trips');
vi.mock('@/services/preferences', () => ({ refreshProfile: async () => {} }));
vi.mock('./signedInUser', () => ({ loadSignedInUser: async () => undefined }));
vi.mock('./homeList', () => ({ refreshHomeList: async () => true }));
vi.mock('./masterData', () => ({
  loadMasterData: async (onMenus: (menus: object[]) => void) => onMenus([{ name: 'tripRecordList' }]),
}));

it('asks for a running trip at each refresh until the server has said that there is none', async () => {
  const running = { trip_status: 'IN_PROGRESS', trip_code: 'T', points: [{}] };
  const ask = vi.mocked(getCurrentTripRecord);
  ask.mockRejectedValueOnce(new Error('No line')).mockResolvedValueOnce(running as never);
  ask.mockResolvedValue({ points: [] } as never);
  const told: unknown[] = [];
  // Reports without hasInprogressTrip, such as those of the loading state, are kept out of `told`.
  const refresh = prepareHome(testNavigator(), ({ hasInprogressTrip: is }) => is !== undefined && told.push(is));
  // Refresh 1 asks because the menus hold tripRecordList, and fails; 2 asks again and reports
  // true; 3 reports false; 4 no longer asks.
  for (const _focus of [1, 2, 3, 4]) await refresh();
  expect(told).toEqual([true, false]);
  expect(ask).toHaveBeenCalledTimes(3);
});
