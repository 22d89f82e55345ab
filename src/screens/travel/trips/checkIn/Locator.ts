import { asNumber, asRecord, asText } from '@/common/json';
import { Listeners } from '@/common/Listeners';
import { toNumber } from '@/common/money';
import { t } from '@/i18n';
import { mayLocate, showLocationBlockedAlert } from '@/services/host/location';
import { pageCall } from '../map/checkInMapPage';
import { normalizeCheckInLocation, type CheckInLocation } from '../map/locations';

export const FIX_TIMEOUT_MS = 15_000;

export interface LocatorState {
  mapReady: boolean;
  /** Why there is no map. Without one there are no fixes either. */
  mapFailure?: string;
  /** How often the map's page has been loaded afresh. */
  mapReloads: number;
  locating: boolean;
  currentLocation?: CheckInLocation;
  /** Metres from the trip's start; null when the page sent something that is no number. */
  rangeDistance: number | null;
  /** Metres along the track, for display only. */
  tripDistance?: number;
  errorText: string;
}

interface LocateRequest {
  requestId: number;
  answer: Promise<CheckInLocation | undefined>;
  settle(location?: CheckInLocation): void;
}

interface Page {
  injectJavaScript(script: string): void;
}

/** The screen's side of the talk with the map pages: where the phone is, and what has gone wrong in finding out. */
export class Locator {
  private state: LocatorState = { mapReady: false, mapReloads: 0, locating: false, rangeDistance: 0, errorText: '' };
  private page: Page | null = null;
  private track: readonly object[] = [];
  private pendingLocate: LocateRequest | undefined;
  private lastRequestId = 0;
  private timeout: ReturnType<typeof setTimeout> | undefined;
  private readonly listeners = new Listeners();

  getState = () => this.state;

  subscribe = this.listeners.subscribe;

  attach = (page: Page | null): void => {
    this.page = page;
  };

  /** The screen has gone: whoever waits for a fix gets none. */
  close = (): void => this.finish();

  /** A page that has failed stays so: another must take its place. */
  retryMap(): void {
    const { mapFailure, mapReloads } = this.state;
    if (mapFailure) this.set({ mapFailure: undefined, mapReloads: mapReloads + 1, errorText: '' });
  }

  showTrack(track: readonly object[]): void {
    this.track = track;
    this.pushCheckInData(false);
  }

  pushCheckInData(moveCenter = true): void {
    const { mapReady, currentLocation } = this.state;
    if (!mapReady) return;
    this.page?.injectJavaScript(pageCall('applyCheckInData', { currentLocation, trackPoints: this.track, moveCenter }));
  }

  forgetTripDistance(): void {
    this.set({ tripDistance: undefined });
  }

  /** Takes a fix for display only. */
  relocate(alerts: boolean): void {
    this.set({ locating: true });
    this.askForFix(alerts).catch(() => this.finish());
  }

  /** Takes a fresh fix. It gives a location only with an address; where it gives none, the user has been told why. */
  locateForCheckIn(): Promise<CheckInLocation | undefined> {
    if (!this.isReady()) {
      this.set({ errorText: t('CheckInMap.mapNotReady') });
      return Promise.resolve(undefined);
    }
    if (this.pendingLocate) return this.pendingLocate.answer;
    let settle: LocateRequest['settle'] = () => {};
    const answer = new Promise<CheckInLocation | undefined>((resolve) => (settle = resolve));
    this.pendingLocate = { requestId: ++this.lastRequestId, answer, settle };
    this.set({ locating: true, errorText: '' });
    this.askForFix(true, this.lastRequestId).catch(() => this.fail(t('claim.GeolocationUnavailable')));
    return answer;
  }

  handleCheckInMapMessage(text: string): void {
    const { type, data } = asRecord(text);
    const { message, distance, requestId } = asRecord(data);
    const isAwaited = asNumber(requestId) === this.pendingLocate?.requestId || !this.pendingLocate;
    switch (type) {
      case 'map-ready':
        this.set({ mapReady: true });
        this.pushCheckInData(false);
        if (!this.state.currentLocation) this.relocate(false);
        return;
      case 'map-error':
        this.set({ mapFailure: asText(message) || t('HUD.NetworkIsNotAvailable') });
        return this.finish();
      case 'amap-location':
      case 'address-resolved':
        return this.takeLocation(normalizeCheckInLocation(data), isAwaited, type === 'address-resolved');
      case 'amap-location-error':
        this.set({ errorText: asText(message) || t('claim.GeolocationUnavailable') });
        return isAwaited ? this.finish() : undefined;
      case 'range-updated':
        return this.set({ rangeDistance: toNumber(distance) });
      case 'track-summary':
        return this.takeTripDistance(distance);
    }
  }

  /** Answers what has become of the page, once it has done all that it will do. */
  handleRoutePreviewMessage(text: string): { failure?: string } | undefined {
    const { type, data } = asRecord(text);
    const { message, distance } = asRecord(data);
    if (type === 'route-preview-error') return { failure: asText(message) || t('HUD.NetworkIsNotAvailable') };
    if (type !== 'route-preview-ready') return undefined;
    this.takeTripDistance(distance);
    return {};
  }

  private set(change: Partial<LocatorState>): void {
    this.state = { ...this.state, ...change };
    this.listeners.notify();
  }

  private isReady(): boolean {
    return this.state.mapReady && this.page !== null;
  }

  private takeTripDistance(distance: unknown): void {
    this.set({ tripDistance: toNumber(distance) ?? this.state.tripDistance });
  }

  private async askForFix(alerts: boolean, requestId?: number): Promise<void> {
    if (!(await mayLocate())) {
      this.finish();
      if (alerts) await showLocationBlockedAlert();
      return;
    }
    if (!this.isReady()) return this.fail(t('CheckInMap.mapNotReady'));
    clearTimeout(this.timeout);
    this.timeout = setTimeout(() => this.fail(t('claim.GeolocationUnavailable')), FIX_TIMEOUT_MS);
    this.page?.injectJavaScript(pageCall('locateByAmap', requestId));
  }

  /** A fix without an address goes back to the page once, and its request waits for what comes of that. */
  private takeLocation(location: CheckInLocation | undefined, isAwaited: boolean, isResolved: boolean): void {
    if (location) {
      this.set({ currentLocation: location, errorText: '' });
      this.pushCheckInData(false);
      if (!location.address && !isResolved) this.page?.injectJavaScript(pageCall('resolveCheckInAddress', location));
    }
    if (!isAwaited) return;
    if (location?.address || !this.pendingLocate) this.finish(location);
    else if (isResolved) this.fail(t('HUD.NetworkIsNotAvailable'));
  }

  private fail(errorText: string): void {
    this.set({ errorText });
    this.finish();
  }

  private finish(location?: CheckInLocation): void {
    clearTimeout(this.timeout);
    this.pendingLocate?.settle(location);
    this.pendingLocate = undefined;
    this.set({ locating: false });
  }
}
