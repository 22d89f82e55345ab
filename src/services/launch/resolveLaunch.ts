import type { LaunchProps } from '@contract/host';
import { DefaultApiServer, DefaultBaseUrl } from '@/common/enums';
import { isRecord, parseJson } from '@/common/json';
import { getMergedTheme, type MergedTheme } from '@/common/theme';

/** The launch properties with their defaults filled in. */
export interface Launch {
  token?: string;
  /** The server root. */
  api_server: string;
  lang: string;
  theme: MergedTheme;
  base_url: string;
  version_info: string;
  db_name?: string;
  db_location?: string;
  agent_flag: string;
  auth_company_flag: string;
  /** Only while the user acts for another. */
  agent_id?: string;
}

/** Hosts know the server by the address of its document service, which lies one step below the root. */
function serverRoot(address: unknown): string {
  if (typeof address !== 'string' || address === '') return DefaultApiServer;
  return address.replace(/iTallyCraftDesk\/?$/, '') || address;
}

export function resolveLaunch(props: LaunchProps): Launch {
  const hostTheme = parseJson(props.theme);
  const agentId = props.agent_flag === 'Y' ? String(props.agent_id ?? '') : '';
  return {
    token: props.token,
    api_server: serverRoot(props.api_server),
    lang: props.lang || 'zh_CN',
    theme: getMergedTheme(isRecord(hostTheme) ? hostTheme : undefined),
    base_url: props.base_url || DefaultBaseUrl,
    version_info: props.version_info || '--missing--',
    db_name: props.db_name,
    db_location: props.db_location,
    agent_flag: props.agent_flag || 'N',
    auth_company_flag: props.auth_company_flag || 'N',
    agent_id: agentId || undefined,
  };
}
