import type { SignInAnswer } from '@contract/demo';
import type { LaunchProps } from '@contract/host';
import { Listeners } from '@/common/Listeners';
import { version } from '../../package.json';
import { callDemo } from '../demoServer';
import { queryOf, readSettings, THEMES, type PhoneSettings, type SignInSettings } from '../settings';

export const settings = readSettings(location.search);

let signedIn: SignInAnswer | undefined;

export const currentToken = () => signedIn?.token;

/** Signs in as the settings say, and gives the properties with which the client is to be opened. */
export async function signIn(): Promise<LaunchProps> {
  signedIn = await callDemo('POST demo/signIn', { user_name: settings.user, acting_for: settings.actingFor });
  const theme = THEMES[settings.theme];
  return {
    token: signedIn.token,
    api_server: `${signedIn.api_server}iTallyCraftDesk/`,
    base_url: signedIn.web_root.replace(/\/$/, ''),
    lang: settings.lang,
    theme: theme && JSON.stringify(theme),
    version_info: version,
    db_name: `user-${signedIn.user_id}.db`,
    db_location: 'default',
    agent_flag: signedIn.agent_flag,
    agent_id: signedIn.agent_id,
    auth_company_flag: settings.companies === 'several' ? 'Y' : 'N',
  };
}

const addressWith = (changes: Partial<PhoneSettings>) =>
  queryOf({ ...Object.fromEntries(new URLSearchParams(location.search)), ...changes });

/** Starts a fresh client: nothing that the running one holds in memory reaches the next. */
export function restart(changes: Partial<PhoneSettings> = {}): void {
  location.replace(addressWith(changes));
}

export const reopenings = new Listeners();

/** Opens the client again in the running page, as a phone does for another sign-in: its modules live on. */
export function reopen(changes: SignInSettings): void {
  Object.assign(settings, changes);
  history.replaceState(null, '', addressWith(changes));
  signedIn = undefined;
  reopenings.notify();
}

export const signOut = () => reopen({ user: '', actingFor: '' });
