/*
 * Records a drive by check-ins, corrects it and claims it, then works through the failures of a
 * check-in and the list of trips. The tests set where the device is or what goes wrong before they
 * press, and compare the screen with the points the server was sent. The trip is built up step by
 * step, so its counts and distances belong to the exact order of moves and deletions.
 */
import { LINE } from '../server/company/lineTypes';
import { description, startClaim, startLine } from './support/claim';
import { expect, test, type App, type Server } from './support/fixture';

const roundButton = (app: App) => app.id('trip_record_check_in');
/**
 * Maps and the place picker are web pages in a frame, which a plain locator doesn't look into.
 */
const pageIn = (app: App, testId: string) => app.id(testId).frameLocator('iframe');
/**
 * Everything sent so far, including points deleted later, since this is a record of requests and
 * not of the trip.
 */
const checkIns = (server: Server) => server.bodies('tripRecords/points');

async function openCheckIn(app: App) {
  await app.text('Trips').click();
  await app.id('trip_record_create_trip').click();
}

/**
 * `count` includes this check-in. Waiting for it keeps the next move from overtaking a point still
 * on its way.
 */
async function checkInAt(app: App, stop: string, count: number) {
  await app.moveTo(stop);
  await roundButton(app).click();
  await expect(app.text(`Trip in progress, ${count} check-ins`)).toBeVisible();
}

test('a drive is recorded across a restart, corrected, and claimed', async ({ app, server }) => {
  await app.open({ situation: 'empty' });
  await openCheckIn(app);
  await expect(app.text('No active trip')).toBeVisible();
  await checkInAt(app, 'Office', 1);
  await checkInAt(app, 'Airport', 2);

  await app.restart();
  await app.text('You have a trip in progress').click();
  await checkInAt(app, 'Blue Peak Retail', 3);
  await expect(pageIn(app, 'trip_record_map').locator('.point')).toHaveText(['S', '', 'E']);
  await checkInAt(app, 'Office', 4);
  await app.id('trip_record_view_trip').click();
  await app.id('trip_record_card').click();
  await app.id('trip_record_point').last().getByText('Delete').click();
  await app.answerAlert('Confirm');
  await expect(app.id('trip_record_point')).toHaveCount(3);
  await app.back();
  // With a trip under way the same button leads back to it instead of starting another.
  await app.id('trip_record_create_trip').click();
  await expect(app.text('Trip in progress, 3 check-ins')).toBeVisible();
  await app.moveTo('Warehouse');
  await app.id('trip_record_end_trip').click();
  await expect(app.text('Approx. distance 72.2km')).toBeVisible();
  // The device moves on between ending the trip and confirming. The END point must still name the
  // Warehouse, where the button was pressed, as the comparison below checks.
  await app.moveTo('Office');
  await app.button('Confirm').click();
  await expect(app.text('No active trip')).toBeVisible();
  await expect(pageIn(app, 'trip_record_map').locator('.point')).toHaveCount(0);
  const [start, ...later] = await checkIns(server);
  expect(start).toEqual({
    flag: 'START',
    point: {
      point_source: 'REALTIME',
      coordinate_system: 'GCJ02',
      longitude: 121.4737,
      latitude: 31.2304,
      address: '1 Square Road, Shanghai',
      place_name: 'Office',
      accuracy_meter: '13',
      source_client: 'APP',
    },
  });
  // Five points went up: one start, three stops and the end. The stop deleted above is still among
  // them. An array given to toMatchObject must also have the same length.
  expect(later).toMatchObject([
    { flag: 'NORMAL' },
    { flag: 'NORMAL' },
    { flag: 'NORMAL' },
    { flag: 'END', point: { place_name: 'Warehouse' } },
  ]);

  await app.id('trip_record_view_trip').click();
  await app.text('Reference mileage: 72.2km').click();
  await app.id('trip_record_point').filter({ hasText: 'Airport' }).getByText('Delete').click();
  await app.answerAlert('Confirm', 'Confirm to delete');
  await expect(app.text('Approx. distance 15.4km')).toBeVisible();

  await app.id('trip_record_manual_check_in').click();
  await app.id('trip_record_manual_check_in_save').click();
  await app.answerAlert('Confirm');
  await app.answerAlert('Cancel', 'Please pick the place');
  // The picker's page holds the search in a frame of its own, hence two frames deep.
  const search = pageIn(app, 'trip_record_place_picker').frameLocator('iframe');
  await search.getByRole('searchbox').fill('fair');
  await search.getByText('Exhibition Centre').click();
  await expect(app.text('Exhibition Centre')).toBeVisible();
  await app.id('COLUMN_textarea_remarks').fill('Forgot the fair');
  // The point arrives but its answer doesn't, so the app can't know. Leaving still asks about
  // unsaved changes, and the trip then shows the point once: four points less the Airport plus the
  // fair makes four stops.
  await server.fault({ kind: 'answerLost', path: 'tripRecords/points' });
  await app.id('trip_record_manual_check_in_save').click();
  await app.answerAlert('Confirm', 'Confirm Manual Check-In');
  await app.answerAlert('Cancel', 'may have received');
  await app.back();
  await app.answerAlert('Confirm', 'unsaved changes');
  await expect(app.text('Approx. distance 25.6km')).toBeVisible();
  await expect(app.text('Forgot the fair')).toBeVisible();
  await expect(pageIn(app, 'trip_record_route').locator('.stop')).toHaveCount(4);

  for (const below of ['trip_record_create_trip', 'trip_record_check_in', 'HOME.New']) {
    await app.back();
    await expect(app.id(below)).toBeVisible();
    await app.idle();
  }
  await expect(app.text('You have a trip in progress')).toBeHidden();
  await startClaim(app);
  await description(app).fill('To the fair');
  await startLine(app, LINE.drive);
  await app.text('Trip').click();
  await expect(app.id('trip_record_claim_import')).toBeHidden();
  await app.page.getByRole('checkbox').click();
  await app.id('trip_record_claim_import').click();
  // The distance becomes the quantity; 25.6 at 1.20 each gives the 30.72 below.
  await expect(app.id('COLUMN_decimal_quantity')).toHaveValue(/^25\.6/);
  await app.text('Reference mileage: 25.6km').click();
  await expect(app.id('trip_record_point')).toHaveCount(4);
  // Opened from a claim, the trip can be looked at but not changed.
  await expect(app.text('Delete').or(app.id('trip_record_manual_check_in'))).toBeHidden();
  await app.back();
  await app.id('LINE_DETAIL_done').click();
  await expect(app.id('CLAIM_LINE_0')).toContainText('30.72');
});

test('whatever keeps a check-in from being made is told, and no point is invented', async ({ app, server }) => {
  await app.open({ situation: 'empty', permissions: 'denied', platform: 'ios' });
  await openCheckIn(app);
  await expect(app.text('No active trip')).toBeVisible();
  await expect(pageIn(app, 'trip_record_map').locator('#status')).toBeHidden();
  await app.button('Relocate').click();
  await app.answerAlert('Open Setting', 'Geolocation is blocked');
  await expect(app.alert).toBeHidden();
  await expect(app.text('No location information')).toBeVisible();
  await expect(roundButton(app)).toBeDisabled();

  await app.restart({ permissions: 'granted', platform: 'android' });
  await server.fault({ kind: 'serverError', path: '/maps' });
  await openCheckIn(app);
  await expect(app.text('Unable to load the map')).toBeVisible();
  await expect(app.text(/Loading|No location|not ready/)).toHaveCount(0);
  await app.id('LIST_retry').click();
  await expect(app.text('Office')).toBeVisible();

  await app.back();
  // Without knowing whether a trip is running, a check-in could be either its start or a further
  // stop, so the button stays locked although the place is known.
  await server.fault({ kind: 'disconnected', path: 'tripRecords/current' });
  await app.id('trip_record_create_trip').click();
  await app.answerAlert('Cancel');
  await expect(app.text('Office')).toBeVisible();
  await expect(roundButton(app)).toBeDisabled();
  await app.id('LIST_retry').click();

  await app.setFix('failed');
  await roundButton(app).click();
  await expect(app.text('Geolocation is not available')).toBeVisible();
  await app.setFix('found');
  await app.moveTo('Open sea, no address');
  await roundButton(app).click();
  await expect(app.text('Network is not available')).toBeVisible();
  // Neither the missing fix nor the position without an address has sent anything.
  expect(await checkIns(server)).toEqual([]);

  await app.moveTo('Office');
  await server.fault({ kind: 'refused', path: 'tripRecords/points', message: 'Not on Sundays' });
  await roundButton(app).click();
  await app.answerAlert('Cancel', 'Not on Sundays');
  await expect(app.text('No active trip')).toBeVisible();
  // Each call is a list of arguments, flattened to search them all for a success shown by mistake.
  expect((await app.hostCalls('handleHUD')).flat()).not.toContain('success');

  await server.fault({ kind: 'answerLost', path: 'tripRecords/points' });
  await roundButton(app).click();
  await app.answerAlert('Cancel');
  // The refused point doesn't count and the one with the lost answer does, so the count is 1.
  await expect(app.text('Trip in progress, 1 check-ins')).toBeVisible();
});

test('the list pages, counts, searches, sorts and deletes', async ({ app, server }) => {
  await app.open({ situation: 'trips' });
  await app.text('Trips').click();
  await expect(app.id('Segment_item_pending')).toContainText('60');
  await expect(app.id('trip_record_card').filter({ hasText: 'Related Documents' })).not.toContainText('Delete');
  await app.id('trip_record_card').first().hover();
  // The scroll is repeated until page 2 is asked for, as a single one may come before the list can
  // take it. With 60 trips and 50 to a page there is a second page.
  await expect(async () => {
    await app.page.mouse.wheel(0, 100_000);
    expect(await server.lastBody('tripRecords/page')).toEqual({ page_num: 2, page_size: 50, status: 0 });
  }).toPass();

  await app.id('Segment_item_used').click();
  await expect(app.id('trip_record_card')).toHaveCount(2);
  await app.id('Segment_item_pending').click();
  // The leading blank isn't sent: the keyword below is plain 'warehouse'. The counts of both tabs
  // follow the search.
  await app.id('FILTER_search').pressSequentially(' warehouse');
  await expect(app.id('Segment_item_pending')).toContainText('12');
  await expect(app.id('Segment_item_used')).toContainText('0');
  await app.text('Delete').first().click();
  await app.answerAlert('Confirm');
  await expect(app.id('Segment_item_pending')).toContainText('11');

  await app.text('Sort').click();
  await app.text('Reference distance, ascending').click();
  await app.button('Done').click();
  await expect
    .poll(() => server.lastBody('tripRecords/page'))
    .toMatchObject({ place_keyword: 'warehouse', sort_by: 'reference_distance_km', sort_order: 'ASC' });
});
