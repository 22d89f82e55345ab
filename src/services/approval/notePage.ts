import { buildAddress } from '../addresses';
import { readLaunchValues } from '../launch';
import type { Navigator } from '../navigation';

/** Opens the server's page with the rich-text comment or answer of a node. The page needs the token in its address. */
export async function openNotePage(navigator: Navigator, pathId: number | undefined): Promise<void> {
  const { api_server, lang, token } = await readLaunchValues('api_server', 'lang', 'token');
  if (!api_server || !token) return;
  const uri = buildAddress(api_server, 'miniapi/quill/converter', { locale: lang, token, pathId });
  navigator.push('WebView', { source: { uri } });
}
