/*
 * Checks over HTTP how trips are recorded, measured and tied to documents. The first test builds a
 * trip from nothing and changes it step by step, so its calls depend on their order. The second
 * starts from the prepared `trips` situation and looks at one claimed and one drafted trip.
 */
import type { Page } from '@contract/server';
import type { TripRecordItem } from '@contract/travel';
import { expect, it } from 'vitest';
import type { Client } from '../testing/company';
import { openCompany } from '../testing/company';
import { daysAgo } from '../values';

const TRIPS = 'productapi/tripRecords';

/**
 * The longitude stays at 121, so distances depend on latitude alone, at about 111.2 km a degree.
 */
const checkIn = (who: Client, flag: string, latitude: number | null, trip_id?: number, more = {}) =>
  who.data<{ trip_id: number }>('POST', `${TRIPS}/points`, {
    flag,
    trip_id,
    point: { longitude: 121, latitude, ...more },
  });
const detail = (who: Client, id?: number) => who.data<TripRecordItem>('GET', `${TRIPS}/detail?trip_id=${id}`);
const list = async (who: Client, query: object, path = 'page') =>
  (await who.data<Page<TripRecordItem>>('POST', `${TRIPS}/${path}`, query)).page_info;

it('measures a trip along its check-ins, in the order of their times', async () => {
  const { alice, bob } = await openCompany();
  await expect(checkIn(alice, 'START', null)).rejects.toThrow('pick the place');
  // Succeeds because the refused start above left no running trip.
  const { trip_id } = await checkIn(alice, 'START', 31);
  await expect(checkIn(alice, 'START', 31)).rejects.toThrow('still in progress');
  await expect(checkIn(bob, 'END', 32, trip_id)).rejects.toThrow('403');
  await checkIn(alice, 'END', 32, trip_id);
  await expect(checkIn(alice, 'END', 32, trip_id)).rejects.toThrow('ended already');
  expect(await alice.data('GET', `${TRIPS}/current`)).toBeNull();

  // Allowed after the end since it is added by hand; yesterday's time puts it first.
  await checkIn(alice, 'NORMAL', 30, trip_id, { point_source: 'SUPPLEMENT', business_time: daysAgo(1) });
  const { reference_distance_km, points } = await detail(alice, trip_id);
  // From 30 over 31 to 32 are two degrees. In the order of arrival, 31 to 32 and back to 30, it
  // would be three.
  expect(reference_distance_km).toBe(222.4);
  // The first point is the one just added, so one degree remains.
  await alice.body('DELETE', `${TRIPS}/${trip_id}/points/${points?.[0]?.id}`);
  expect(await detail(alice, trip_id)).toMatchObject({ reference_distance_km: 111.2 });
  await expect(detail(bob, trip_id)).rejects.toThrow('403');
});

it('keeps a trip that a document names for that document, and shows it to its approver', async () => {
  const { alice, bob } = await openCompany('trips');
  // The latest comes first, which is the drive back from the airport.
  const [used] = await list(alice, { status: 1 });
  // A drafted trip counts as pending, and its document number tells it from the free ones.
  const drafted = (await list(alice, { status: 0 })).find(({ document_num }) => document_num);
  await expect(alice.body('DELETE', `${TRIPS}/${drafted?.id}`)).rejects.toThrow('uses this trip');
  await expect(checkIn(alice, 'NORMAL', 31, used?.id)).rejects.toThrow('has been claimed');
  // Bob may see this trip through the claim, unlike the unclaimed one in the test above.
  expect(await detail(bob, used?.id)).toMatchObject({ start_place_name: 'Airport' });

  const header_id = (await alice.documents()).find(({ status }) => status === 'incomplete')?.header_id;
  const offers = async (query: object) => (await list(alice, query, 'find/user')).some(({ id }) => id === drafted?.id);
  // Without a `header_id` the draft counts as another document and keeps its trip.
  expect(await offers({})).toBe(false);
  expect(await offers({ header_id })).toBe(true);
  expect(await offers({ header_id, occupied_trip_ids: [drafted?.id] })).toBe(false);
});
