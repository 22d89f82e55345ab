/*
 * Works out what the Me tab shows from the server's answers. One function orders the entries and
 * adds the client's own, one tells whether a delegation record is in force at a given moment, and
 * one finds the colour that goes with a test server's address. They keep no state, and titles are
 * translated at each call.
 */
import type { ClientLogRecord } from '@contract/api/delegations';
import type { MeListItem } from '@contract/api/me';
import { TestServerMarkers } from '@/common/enums';
import { isPresent, isYes } from '@/common/json';
import { t, type TextKey } from '@/i18n';

export const MeItemKey = {
  MeAccount: 'me_account',
  MeCredit: 'me_credit',
  MePoint: 'me_point',
  MeWechat: 'me_third',
  Feedback: 'feedback',
  Bulletin: 'bulletin',
  Delegation: 'agent_setting',
  ActAsDelegate: 'act_as_delegate',
  ExitDelegation: 'exit_delegation',
} as const;

export type MeItemKey = (typeof MeItemKey)[keyof typeof MeItemKey];

export type MeEntry = MeListItem & { name: MeItemKey };

/**
 * Narrows the type as well as testing it, so a server entry with a name outside MeItemKey never
 * reaches the tab.
 */
const isKnown = (item: MeListItem): item is MeEntry => Object.values<string>(MeItemKey).includes(item.name);

export function mayActNow({ document_flag, start_datetime, end_datetime }: ClientLogRecord, now: number): boolean {
  const hasBegun = !isPresent(start_datetime) || start_datetime <= now;
  // The end is inclusive: with an end of 200, a now of 200 passes and 201 does not. An end of 0 or
  // null leaves that side open.
  return isYes(document_flag) && hasBegun && (!end_datetime || end_datetime >= now);
}

/** The client's own entries stand around the server's, unless the server gives them a place itself. */
export function readMeList(meList: readonly MeListItem[], asAgent: boolean, hasPrincipals: boolean): MeEntry[] {
  // While the user acts as an agent, the way out is the sole entry, whatever the server sent.
  if (asAgent) return [{ name: MeItemKey.ExitDelegation, title: t('MeScreen.ExitDelegation') }];
  const known = meList.filter(isKnown);
  // Gives one entry or none, so spreading it adds nothing for a name that the server sent. With
  // feedback alone from the server, the order is me_account, me_third, feedback.
  const own = (name: MeItemKey, title: TextKey) =>
    known.some((item) => item.name === name) ? [] : [{ name, title: t(title) }];
  return [
    ...own(MeItemKey.MeAccount, 'MeScreen.Account'),
    ...own(MeItemKey.Feedback, 'MeScreen.Feedback'),
    ...own(MeItemKey.MeWechat, 'MeScreen.MeWechat'),
    ...known,
    ...(hasPrincipals ? own(MeItemKey.ActAsDelegate, 'MeScreen.ActAsDelegate') : []),
  ];
}

const TEST_SERVER_COLORS = [
  [TestServerMarkers.qa, '#FF8228'],
  [TestServerMarkers.staging, '#00D57D'],
  [TestServerMarkers.development, '#00AAFB'],
] as const;

/** Testers see at a glance which server they are on. */
export function testServerColor(api_server: string): string | undefined {
  // Markers are tried in table order and the first one contained in the address wins. An address
  // without any of them gives undefined.
  return TEST_SERVER_COLORS.find(([marker]) => api_server.includes(marker))?.[1];
}
