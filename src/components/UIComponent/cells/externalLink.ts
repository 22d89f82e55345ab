import { fetchExternalPage, type ExternalPage } from '@/services/externalPage';
import { _NetworkError_ } from '@/services/failures';
import { _HandleHud_ } from '@/services/host/hud';

/** The page that a link of a document opens. A failure is shown here. */
export async function resolveExternalLink(address: string): Promise<ExternalPage | undefined> {
  try {
    const page = await fetchExternalPage(address);
    _HandleHud_('hide');
    return page;
  } catch (failure) {
    _NetworkError_(failure);
    return undefined;
  }
}
