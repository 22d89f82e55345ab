import type { CompanyNotice, ItineraryDay } from '@contract/api/home';
import { getMenuNames } from '@/common/format';
import { asList, asRecords, isYes } from '@/common/json';
import { getItinerary } from '@/services/api/home';
import { getCurrentTripRecord } from '@/services/api/trips';
import type { Navigator } from '@/services/navigation';
import { refreshProfile } from '@/services/preferences';
import { store } from '@/store';
import { passGates } from './gates';
import { refreshHomeList } from './homeList';
import { loadMasterData } from './masterData';
import { agentOf, loadAgent, loadSignedInUser } from './signedInUser';

/** What the start finds out for the home page alone; the rest goes into the store. */
export interface HomeFindings {
  /** Who acts for the signed-in user, if anybody does. */
  AgentId?: number;
  notice?: CompanyNotice;
  itinerary?: ItineraryDay[];
  hasInprogressTrip?: boolean;
}

export interface StartedHome {
  /** Waits for the user record, which decides whose applications are listed. */
  refreshList(): Promise<void>;
}

type Report = (findings: HomeFindings) => void;

/** The home list tells of an expired sign-in or a broken server; the other loads would only repeat it. */
const quietly = <Result>(load: Promise<Result>) => load.catch(() => undefined);

async function loadItinerary(profileLoaded: Promise<unknown>, report: Report): Promise<void> {
  await profileLoaded;
  if (!isYes(store.getState().baseDataReducer.profile.company_interface?.enable_my_trips)) return;
  report({ itinerary: asRecords((await getItinerary()).data?.data) });
}

async function checkTripRecord(report: Report): Promise<void> {
  const { trip_status, trip_code, points } = (await getCurrentTripRecord()).data?.data ?? {};
  report({ hasInprogressTrip: trip_status === 'IN_PROGRESS' && Boolean(trip_code) && asList(points).length > 0 });
}

/** Loads the user, the master data and the profile side by side, and goes on from each as it arrives. */
export function startHome(navigator: Navigator, report: Report): StartedHome {
  const userLoaded = quietly(loadSignedInUser());
  const menusLoaded = quietly(loadMasterData());
  const profileLoaded = quietly(refreshProfile());

  async function welcomeUser() {
    const user = await userLoaded;
    const AgentId = agentOf(user);
    if (AgentId !== undefined) {
      report({ AgentId });
      await loadAgent(AgentId);
    } else if (user) {
      report({ notice: await passGates(user, navigator) });
    }
  }

  async function lookAtTrips() {
    const menus = await menusLoaded;
    if (!menus) return;
    const recordsTrips = getMenuNames(menus).includes('tripRecordList');
    await Promise.all([loadItinerary(profileLoaded, report), recordsTrips && checkTripRecord(report)]);
  }

  void quietly(welcomeUser());
  void quietly(lookAtTrips());
  return { refreshList: async () => refreshHomeList(agentOf(await userLoaded) !== undefined, profileLoaded) };
}
