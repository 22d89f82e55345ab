/*
 * Holds the state of the running trip and turns presses into check-ins posted to the server. A
 * start or a normal check-in takes a fix from the Locator and posts it at once; an end first
 * becomes a route preview and is posted only on confirmation. After a post the trip is carried
 * forward locally, and after one that wasn't done it is read from the server again. Every new trip
 * state passes through takeTrip, which also hands the track to the map.
 */
import type { CheckInFlag, CheckInPoint, CheckInRequest } from '@contract/travel';
import { Listeners } from '@/common/Listeners';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { totalOf } from '@/services/api/answers';
import { getCurrentTripRecord, getTripRecords, tripRecord } from '@/services/api/trips';
import { _NetworkError_ } from '@/services/failures';
import { _HandleHud_ } from '@/services/host/hud';
import { Loader } from '@/services/loading/Loader';
import type { Navigator } from '@/services/navigation';
import { send } from '@/services/sending/send';
import type { CheckInLocation } from '../map/locations';
import { Locator } from './Locator';

const MESSAGE_SECONDS = 1.2;

interface Trip {
  isRunning: boolean;
  /**
   * May outlive its trip: a finished one still has an id, so isRunning alone tells whether a trip
   * is under way.
   */
  tripId?: number;
  trackPoints: readonly CheckInPoint[];
}

/** The end of the trip, located and not yet confirmed. */
export interface RoutePreview {
  finalLocation: CheckInLocation;
  trackPoints: readonly CheckInPoint[];
}

export interface RecorderState extends Trip {
  /** Until the server has told whether a trip is running, none may be begun. */
  status: 'loading' | 'failed' | 'ready';
  /**
   * True while a check-in is being posted. Until it is false again no new fix is asked for,
   * nothing else is posted and reread does nothing.
   */
  submitting: boolean;
  /**
   * Stays 0 until the list has been counted; a failed count leaves the last number.
   */
  tripCount: number;
  routePreview?: RoutePreview;
}

/**
 * The accuracy is sent as text in whole metres, so 12.6 becomes '13'. An empty place_name gives
 * way to the address.
 */
function buildCheckInBody(flag: CheckInFlag, location: CheckInLocation, tripId?: number): CheckInRequest {
  const { longitude, latitude, address, place_name, accuracy } = location;
  const point: CheckInPoint = {
    point_source: 'REALTIME',
    coordinate_system: 'GCJ02',
    longitude,
    latitude,
    address,
    place_name: place_name || address,
    accuracy_meter: String(Math.round(accuracy)),
    source_client: 'APP',
  };
  // A start must not carry the id of the trip before it: with a finished trip 4 in the state,
  // trip_id is still undefined here.
  return { point, flag, trip_id: flag === 'START' ? undefined : tripId };
}

async function loadCurrentTrip(): Promise<Trip> {
  const { trip_status, id, points } = await getCurrentTripRecord();
  // Any status but 'IN_PROGRESS', or none, counts as not running, though id and points are still
  // taken over.
  return { isRunning: trip_status === 'IN_PROGRESS', tripId: id, trackPoints: points };
}

/** Starts a trip, adds to it and ends it, each by a check-in at a fresh fix. */
export class TripRecorder {
  readonly locator = new Locator();
  private state: RecorderState = {
    status: 'loading',
    isRunning: false,
    trackPoints: [],
    submitting: false,
    tripCount: 0,
  };
  private readonly listeners = new Listeners();

  private readonly currentTrip = new Loader<void, Trip>({
    load: loadCurrentTrip,
    onLoaded: (trip) => this.takeTrip(trip),
    onFailure: (failure) => {
      // Once a trip is shown, a failed reread stays silent and changes nothing. The first load and
      // a retry do speak up, because load sets the status back to 'loading'.
      if (this.state.status === 'ready') return;
      this.set({ status: 'failed' });
      _NetworkError_(failure);
    },
  });

  private readonly count = new Loader<void, number>({
    // Only the total is wanted, so a page of one record is enough.
    load: async () => totalOf(await getTripRecords({ page_num: 1, page_size: 1 })),
    onLoaded: (tripCount) => this.set({ tripCount }),
    onFailure: ignoreFailure,
  });

  constructor(private readonly navigator: Navigator) {}

  getState = () => this.state;

  subscribe = this.listeners.subscribe;

  load = async (): Promise<void> => {
    this.set({ status: 'loading' });
    await Promise.all([this.currentTrip.ask(), this.count.ask()]);
  };

  /** Loads what has failed: the trip, the map or both. */
  retry = async (): Promise<void> => {
    this.locator.retryMap();
    if (this.state.status === 'failed') await this.load();
  };

  /** Check-ins, or the whole trip, may have been deleted on the screens above. A failure leaves what is shown. */
  reread = async (): Promise<void> => {
    const { status, submitting } = this.state;
    if (status === 'ready' && !submitting) await Promise.all([this.currentTrip.ask(), this.count.ask()]);
  };

  close = (): void => {
    this.currentTrip.stop();
    this.locator.close();
  };

  startTrip = () => this.checkInHere('START');

  checkIn = () => this.checkInHere('NORMAL');

  /** Only shows the route: nothing is posted before it is confirmed. */
  endTrip = async (): Promise<void> => {
    const finalLocation = await this.locate();
    // The fix may take seconds. If another screen has been opened meanwhile, no preview may pop up
    // over it.
    if (!finalLocation || !this.navigator.isFocused()) return;
    // Only the point of this body is used, for drawing, so no trip id is passed. The track in the
    // state stays without it.
    const trackPoints = [...this.state.trackPoints, buildCheckInBody('END', finalLocation).point];
    this.set({ routePreview: { finalLocation, trackPoints } });
  };

  confirmEndTrip = async (): Promise<void> => {
    const { routePreview } = this.state;
    // Posts the very location shown in the preview instead of taking another fix.
    if (routePreview) await this.postCheckIn('END', routePreview.finalLocation);
  };

  closeRoutePreview = (): void => this.set({ routePreview: undefined });

  viewTrips = (): void => {
    // The preview is a Modal and would otherwise stay open above the list.
    this.closeRoutePreview();
    this.navigator.navigate('TripRecord');
  };

  private set(change: Partial<RecorderState>): void {
    this.state = { ...this.state, ...change };
    this.listeners.notify();
  }

  private takeTrip(trip: Trip): void {
    // An open preview survives a reread only while the trip still runs; if the trip was ended or
    // deleted elsewhere, the preview goes too.
    this.set({ ...trip, status: 'ready', routePreview: trip.isRunning ? this.state.routePreview : undefined });
    this.locator.showTrack(trip.trackPoints);
  }

  private resetTrip(): void {
    // With no tripId given, the merge in set keeps the old one.
    this.takeTrip({ isRunning: false, trackPoints: [] });
    this.locator.forgetTripDistance();
  }

  private ensureDistanceReady(): boolean {
    // The distance starts at 0, which passes; only null, from a value that was no number, holds a
    // check-in back.
    const isReady = this.locator.getState().rangeDistance !== null;
    if (!isReady) _HandleHud_('error', t('CheckInMap.calculatingDistance'), MESSAGE_SECONDS);
    return isReady;
  }

  private async locate(): Promise<CheckInLocation | undefined> {
    const { status, submitting } = this.state;
    // The distance is tested last, so its message appears only when nothing else forbids the
    // check-in. A refusal and a missing fix both give undefined.
    return status === 'ready' && !submitting && this.ensureDistanceReady()
      ? this.locator.locateForCheckIn()
      : undefined;
  }

  private async checkInHere(flag: CheckInFlag): Promise<void> {
    const location = await this.locate();
    if (location) await this.postCheckIn(flag, location);
  }

  private async postCheckIn(flag: CheckInFlag, location: CheckInLocation): Promise<void> {
    const { submitting, tripId, trackPoints } = this.state;
    // Two presses share one fix, and both arrive here.
    if (submitting) return;
    // A reread still under way would bring a track without this check-in and could overwrite the
    // newer one.
    this.currentTrip.stop();
    this.set({ submitting: true });
    const body = buildCheckInBody(flag, location, tripId);
    const request = () => tripRecord(body);
    const { done, answer } = await send(this.navigator, { busy: t('HUD.Submitting'), request, followsUp: true });
    this.set({ submitting: false });
    this.count.reload().catch(ignoreFailure);
    // The server may know better: it took a check-in whose answer was lost, or the trip was deleted in the list.
    if (!done) return this.currentTrip.ask();

    // Ending empties the track and drops the preview. A normal check-in on 3 points leaves 4,
    // without asking the server. A start takes its new id from the answer and begins a track of
    // one point, whatever track was there before.
    if (flag === 'END') this.resetTrip();
    else if (flag === 'NORMAL') this.takeTrip({ isRunning: true, tripId, trackPoints: [...trackPoints, body.point] });
    else this.takeTrip({ isRunning: true, tripId: answer.data?.data?.trip_id, trackPoints: [body.point] });
    _HandleHud_('success', t('CheckInMap.success'), MESSAGE_SECONDS);
  }
}
