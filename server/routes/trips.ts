/*
 * Serves trip records: the running one, pages of them, details, and the check-ins that add points.
 * Both page routes share `page`, and both single-trip routes share `detail`. Deletions pass the
 * path parameters straight on, so any check on them is up to the called functions.
 */
import { inSight } from '../expenses/evidence';
import type { Call } from '../http/call';
import { done, paged, PRODUCT, routes } from '../http/call';
import { forbidden } from '../http/refusal';
import { checkIn, deletePoint, deleteTrip, runningTrip, tripById } from '../trips/checkIns';
import { listTrips, presentTrip, tripsForClaim, usersOfTrips } from '../trips/lists';
import type { StoredTrip } from '../trips/trip';

/**
 * With no trip, `done` receives undefined, so asking for the current trip while none is running is
 * not an error.
 */
const detail = (c: Call, trip: StoredTrip | undefined) =>
  done(c, trip && { ...presentTrip(trip, usersOfTrips(c.var.state).get(trip.id)), points: trip.points });

const page = (c: Call, list: typeof listTrips) =>
  done(
    c,
    paged(list(c.var, c.var.body), c.var.body, (row) => row),
  );

export const tripRoutes = routes()
  .basePath(`${PRODUCT}/tripRecords`)
  .get('/current', (c) => detail(c, runningTrip(c.var)))
  .post('/page', (c) => page(c, listTrips))
  .post('/find/user', (c) => page(c, tripsForClaim))
  .get('/detail', (c) => {
    const trip = tripById(c.var.state, c.req.query('trip_id'));
    // The trip is looked up first because the check needs its id.
    if (!inSight(c.var, trip, 'trip_record_id', trip.id)) throw forbidden();
    return detail(c, trip);
  })
  .post('/points', (c) => done(c, { trip_id: checkIn(c.var, c.var.body).id }))
  .delete('/:trip/points/:point', (c) => {
    deletePoint(c.var, c.req.param('trip'), c.req.param('point'));
    return done(c);
  })
  .delete('/:trip', (c) => {
    deleteTrip(c.var, c.req.param('trip'));
    return done(c);
  });
