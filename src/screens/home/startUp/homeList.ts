/** The applications, banners, bulletins and counters of the home page. */
import type { HomeList } from '@contract/api/home';
import { asList, asRecords, isRecord, isYes } from '@/common/json';
import { onOpening } from '@/common/opening';
import { getHomeList, getMyAppList } from '@/services/api/home';
import { getValidAgentHomeList } from '@/services/applications/keys';
import { _NetworkError_ } from '@/services/failures';
import { prefetchFiles } from '@/services/host/attachments';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { _SetUserDefault_ } from '@/services/host/userDefaults';
import { store } from '@/store';
import { updateHomeListAction } from '@/store/actions';

async function fetchOwnList(): Promise<HomeList | undefined> {
  try {
    const { data } = await getHomeList();
    // An answer of the wrong shape and a failed call both end as undefined, the one sign of "no
    // list" that refreshHomeList checks.
    return isRecord(data) ? data : undefined;
  } catch (failure) {
    _NetworkError_(failure, undefined, false);
    return undefined;
  }
}

async function fetchAgentList(profileLoaded: Promise<unknown>): Promise<HomeList | undefined> {
  // If one of the three fails, the empty array leaves both answers undefined, and the next line
  // ends it without a message.
  const [home, applications] = await Promise.all([getHomeList(), getMyAppList(), profileLoaded]).catch(() => []);
  if (!home?.data || !applications?.data) return undefined;
  const all = asRecords(applications.data.allApps).flatMap(({ list }) => asRecords(list));
  // Read only now, because the wait above includes the loading of the profile.
  const { company_interface } = store.getState().baseDataReducer.profile;
  return { ...home.data, list: getValidAgentHomeList(all, !isYes(company_interface?.disable_agent_document_booking)) };
}

let lastStarted = 0;
/**
 * The number of the refresh whose list is in the store. Opening resets this one alone; lastStarted
 * counts on, so numbers are not reused.
 */
let lastStored = 0;
onOpening(() => (lastStored = 0));

/**
 * An answer counts unless that of a later refresh is in already: the later one may yet fail. Answers whether the list,
 * with its counters, is as new as this refresh.
 */
export async function refreshHomeList(asAgent: boolean, profileLoaded: Promise<unknown>): Promise<boolean> {
  const refresh = ++lastStarted;
  const homeList = await (asAgent ? fetchAgentList(profileLoaded) : fetchOwnList());
  // Say refreshes 1 and 2 are under way. If 2 is stored first, 1 is dropped and answers true,
  // since the list is newer still. If 1 is stored and 2 then fails, 2 answers false.
  if (!homeList || refresh < lastStored) return refresh < lastStored;

  lastStored = refresh;
  store.dispatch(updateHomeListAction(homeList));
  const banners = asList(homeList.user?.company?.banner);
  prefetchFiles(banners);
  ReactActionHandler.updateDatabase([{ type: 'home_list', value: JSON.stringify(homeList) }]);
  // The icon's badge counts the user's own approvals, so an agent's list leaves it alone.
  if (!asAgent) _SetUserDefault_([{ key: 'application_icon_badge_number', value: String(homeList.approve ?? 0) }]);
  return true;
}
