import { asRecord, isNonEmptyText } from '@/common/json';
import { withQuery } from '@/services/addresses';

export interface EntryInputs {
  config: unknown;
  configLoaded: boolean;
  bridgeEnabled: boolean;
  baseUrl: string;
  apiServer: string;
  token: string;
  userId: number | undefined;
  companyId: number | undefined;
  locale: string | undefined;
}

export interface AiHelperEntry {
  /** The chat page. It carries the token: never log, show or report it. */
  url: string;
  /** Whether the chat is shown behind the page-navigation bridge. */
  usePelpel: boolean;
}

/** Which shared chat, on which server, a company's own assistant address names. */
function readCompanyChat(address: string) {
  const encoded = /[?&]shareId=([^&]*)/.exec(address.split('#')[0] ?? '')?.[1] ?? '';
  try {
    const shareId = decodeURIComponent(encoded.replaceAll('+', ' ')).trim();
    return shareId ? { shareId, chat_server: /^https?:\/\/[^/?#]*/i.exec(address)?.[0] ?? '' } : undefined;
  } catch {
    return undefined;
  }
}

/** The way into the assistant, or nothing while it isn't available. */
export function getAiHelperEntry(inputs: EntryInputs): AiHelperEntry | undefined {
  const { configLoaded, baseUrl, apiServer, token, userId, companyId } = inputs;
  if (!(configLoaded && baseUrl && apiServer && token && userId && companyId)) return undefined;

  const { ai_helper_url } = asRecord(inputs.config);
  const companyAddress = isNonEmptyText(ai_helper_url) ? ai_helper_url.trim() : '';
  const companyChat = companyAddress ? readCompanyChat(companyAddress) : {};
  if (!companyChat) return undefined;

  const query = {
    customUid: `${companyId}_${userId}`,
    authToken: token,
    client_platform: 'h5',
    api_server: apiServer,
    locale: inputs.locale || 'zh_CN',
    ...companyChat,
  };
  return {
    url: withQuery(`${baseUrl.replace(/\/+$/, '')}/webfront/chat/share`, query),
    usePelpel: !companyAddress && inputs.bridgeEnabled,
  };
}
