import type { CompanyNotice, ItineraryDay } from '@contract/api/home';
import type { SignedInUser } from '@contract/people';
import { getMenuNames } from '@/common/format';
import { isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { agentOf } from '@/common/users';
import { getItinerary } from '@/services/api/home';
import { getCurrentTripRecord } from '@/services/api/trips';
import type { Navigator } from '@/services/navigation';
import { refreshProfile } from '@/services/preferences';
import { store } from '@/store';
import { passGates } from './gates';
import { refreshHomeList } from './homeList';
import { loadMasterData } from './masterData';
import { loadAgent, loadSignedInUser } from './signedInUser';

/** What the start finds out for the home page alone; the rest goes into the store. */
export interface HomeFindings {
  /** Who acts for the signed-in user, if anybody does. */
  AgentId?: number;
  notice?: CompanyNotice;
  itinerary?: ItineraryDay[];
  hasInprogressTrip?: boolean;
  isLoading?: boolean;
  /** Something that the client needs could not be loaded. */
  isIncomplete?: boolean;
}

type Report = (findings: HomeFindings) => void;

const baseData = () => store.getState().baseDataReducer;

async function loadItinerary(profileLoaded: Promise<boolean>, report: Report): Promise<void> {
  if (!(await profileLoaded)) throw new Error('Nobody knows yet whether the company shows itineraries.');
  if (!isYes(baseData().profile.company_interface?.enable_my_trips)) return;
  report({ itinerary: await getItinerary() });
}

async function isTripInProgress(): Promise<boolean> {
  const { trip_status, trip_code, points } = await getCurrentTripRecord();
  return trip_status === 'IN_PROGRESS' && Boolean(trip_code) && points.length > 0;
}

/** Calls share one load. Only after it has failed does the next call start another. */
function untilLoaded(load: () => Promise<unknown>): () => Promise<boolean> {
  let attempt: Promise<boolean> | undefined;
  function forget() {
    attempt = undefined;
    return false;
  }
  return () => (attempt ??= load().then(() => true, forget));
}

async function welcome(user: SignedInUser | undefined, navigator: Navigator, report: Report): Promise<void> {
  const AgentId = agentOf(user);
  if (AgentId !== undefined) {
    report({ AgentId });
    await loadAgent(AgentId);
  } else if (user) {
    report({ notice: await passGates(user, navigator) });
  }
}

/**
 * Gives the home page's refresh. Its first call loads the user, the master data and the profile side by side, and
 * goes on from each as it arrives. Later calls renew the list, and make up for whatever has failed so far.
 */
export function prepareHome(navigator: Navigator, report: Report): () => Promise<void> {
  /** Until the server has said no: a check that fails is repeated. */
  let mayBeOnTrip = false;
  async function checkTripRecord() {
    mayBeOnTrip = true;
    mayBeOnTrip = await isTripInProgress();
    report({ hasInprogressTrip: mayBeOnTrip });
  }
  const loadUser = untilLoaded(
    async () => void welcome(await loadSignedInUser(), navigator, report).catch(ignoreFailure),
  );
  const loadProfile = untilLoaded(refreshProfile);
  const loadCompany = untilLoaded(() =>
    loadMasterData((menus) => {
      if (getMenuNames(menus).includes('tripRecordList')) void checkTripRecord().catch(ignoreFailure);
    }),
  );
  const loadTrips = untilLoaded(() => loadItinerary(loadProfile(), report));

  return async () => {
    report({ isLoading: true, isIncomplete: false });
    // The reminder must not outlive its trip.
    if (mayBeOnTrip) checkTripRecord().catch(ignoreFailure);
    const [user, company, profile, trips] = [loadUser(), loadCompany(), loadProfile(), loadTrips()];
    // The user record decides whose applications are listed.
    const list = user.then(() => refreshHomeList(agentOf(baseData().user_data) !== undefined, profile));
    const loaded = await Promise.all([user, company, profile, trips, list]);
    report({ isLoading: false, isIncomplete: loaded.includes(false) });
  };
}
