/*
 * Fills the client's home screen with applications, banners, bulletins, counts of open work,
 * notices and links. What a caller gets depends on the settings in the state, on stored
 * preferences and, for one application, on whether the caller receives paper. offeredGroups is the
 * common source for the chosen applications and for the full list, so both apply the same filter.
 */
import type { Application, HomeList } from '@contract/api/home';
import { allWaitingTasks } from '../approval/inbox';
import { applicationGroups, articles, defaultApplicationKeys, listApplications, notice } from '../company/home';
import { upcomingTrip } from '../company/tripToBeijing';
import { ownDocuments } from '../documents/cards';
import { listExpenses } from '../expenses/pool';
import { SAMPLE } from '../files';
import type { Call, Caller } from '../http/call';
import { done, MINI, PRODUCT, routes, serverRoot, THIRD } from '../http/call';
import { parsed, recordsOf, textOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { loginOf } from '../me/login';
import { preferencesOf } from '../preferences';
import { daysAgo, flag } from '../values';
import { receivesPaper } from './receiving';

/** Outside links succeed with a code of their own. */
const PAGE_TO_OPEN = 10000;

function offeredGroups(caller: Caller) {
  // This one application is shown just to callers who receive paper; the others pass unfiltered.
  const isOffered = ({ key_value }: Application) => key_value !== 'queryDelivery' || receivesPaper(caller);
  // New group objects are built, so the shared applicationGroups stay whole for other callers. A
  // group whose list ends up empty is still returned.
  return applicationGroups[caller.language].map(({ title, list }) => ({ title, list: list.filter(isOffered) }));
}

function homeApplications(caller: Caller): Application[] {
  // The choice is kept as JSON text. Without one the default keys apply, but a stored empty list
  // is still a choice and gives no applications.
  const chosen = preferencesOf(caller).profiles.get('mobile_home_menu');
  const keys = chosen ? recordsOf(parsed(chosen)).map(({ key_value }) => key_value) : defaultApplicationKeys;
  const all = offeredGroups(caller).flatMap(({ list }) => list);
  // The keys set the order, not the groups. A key that is not offered matches nothing and drops
  // out, so a stored choice may name an application the caller no longer gets.
  return keys.flatMap((key) => all.filter(({ key_value }) => key_value === key));
}

function allApplications(caller: Caller) {
  // The extra entry comes last and only with the assistant setting on. It is not part of
  // offeredGroups, so homeApplications cannot find a chosen key in it.
  return [...offeredGroups(caller), ...(caller.state.settings.assistant ? [listApplications(caller.say)] : [])];
}

function homeList(c: Call): HomeList {
  const root = serverRoot(c);
  // The paths are joined on without a slash, so serverRoot has to end with one.
  const banner = (picture: string, page: string) => ({
    logo: `${root}demo/files/${picture}`,
    type: 'URL',
    url: `${root}pages/${page}?locale=${c.var.language}`,
  });
  // The bulletins are reversed in a copy, which leaves the shared articles in order, and cut to
  // one unless manyBulletins is set; slice with undefined keeps them all. Ids and dates follow the
  // position after that: the first has id 1 and is dated one day ago, the second id 2 and two days
  // ago. The last three fields are bare counts.
  return {
    list: homeApplications(c.var),
    user: {
      company: {
        banner: [
          banner(c.var.say(SAMPLE.travelBannerEn, SAMPLE.travelBannerZh), 'travel-policy'),
          banner(c.var.say(SAMPLE.receiptsBannerEn, SAMPLE.receiptsBannerZh), 'month-end'),
        ],
      },
    },
    company_bulletin: articles[c.var.language]
      .toReversed()
      .slice(0, c.var.state.settings.manyBulletins ? undefined : 1)
      .map(({ name, title }, index) => ({
        id: index + 1,
        title,
        url: `pages/${name}`,
        last_update_date: daysAgo(index + 1),
      })),
    expense: listExpenses(c.var, { status: 'pending' }).length,
    approve: allWaitingTasks(c.var).length,
    todo: ownDocuments(c.var, { preset: 'todo' }).length,
  };
}

/** A link is a web address, or the path of one of the company's own pages. */
function resolveLink(c: Call): string {
  const root = serverRoot(c);
  const link = textOf(c.var.body['uri']);
  // canParse is asked first because the URL constructor throws on text it cannot read. A relative
  // path such as pages/month-end is resolved against the root.
  const url = link && URL.canParse(link, root) ? new URL(link, root) : undefined;
  // A missing url differs from both schemes, so it is refused here too, together with addresses
  // such as mailto that parse but are not web pages.
  if (url?.protocol !== 'http:' && url?.protocol !== 'https:') {
    throw badRequest('This link cannot be opened.', '无法打开该链接。');
  }
  // Only addresses under this server's root get the language, so outside links gain no parameter.
  // A locale already present is replaced.
  if (url.href.startsWith(root)) url.searchParams.set('locale', c.var.language);
  return url.href;
}

export const homeRoutes = routes()
  .get(`${MINI}/index`, (c) => c.json(homeList(c)))
  .get(`${MINI}/index/apps`, (c) => c.json({ myApps: homeApplications(c.var), allApps: allApplications(c.var) }))
  .get(`${PRODUCT}/menu/user`, (c) => c.json(['userInfo', 'tripRecordList', 'consumptionManagementList']))
  .get(`${PRODUCT}/opera/inner/switchCheck`, (c) =>
    c.json({ enabled_flag: flag(c.var.state.settings.switches.includes(c.req.query('code') ?? '')) }),
  )
  .get(`${PRODUCT}/companyPasswordPolicy/myExpiration`, (c) =>
    c.json((!loginOf(c.var).password && c.var.state.settings.password) || {}),
  )
  .get(`${PRODUCT}/notice/effective`, (c) =>
    done(c, c.var.state.settings.notice && !preferencesOf(c.var).noticeDismissed ? [notice(c.var.say)] : []),
  )
  .put(`${PRODUCT}/notice/effective`, (c) => {
    // The flag is written either way: 'N' dismisses the notice, and another value brings it back.
    preferencesOf(c.var).noticeDismissed = c.var.body['notify_flag'] === 'N';
    return done(c);
  })
  .get(`${THIRD}/itinerary/myItinerary`, (c) =>
    done(c, c.var.state.settings.travellers.includes(c.var.userId) ? upcomingTrip(c.var.say) : []),
  )
  .post(`${PRODUCT}/masterDataAdvancedConfig/findListByCondition`, (c) =>
    done(c, [{ column_type: 'user', json_config: { edit_claim: { enable_advanced_search: 'Y' } } }]),
  )
  .post(`${PRODUCT}/external/url`, (c) => c.json({ resCode: PAGE_TO_OPEN, contentType: 'url', url: resolveLink(c) }))
  // Reports of the client's troubles can be read in the list of received requests.
  .post(`${MINI}/error/collection`, (c) => done(c));
