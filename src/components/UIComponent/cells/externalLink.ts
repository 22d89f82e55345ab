import { getFormRequestSource } from '@/common/formPage';
import { asText } from '@/common/json';
import { getExternalUrl } from '@/services/api/externalPages';
import { _NetworkError_, ResCode } from '@/services/failures';
import { _HandleHud_ } from '@/services/host/hud';

const POSTED_CONTENT_TYPES = ['form', 'post'];

/** Asks the server what a link of a description opens: an address, a form to post, or nothing. */
export async function resolveExternalLink(address: string): Promise<{ uri: string } | { html: string } | undefined> {
  try {
    const { status, data: reply } = await getExternalUrl(address);
    _HandleHud_('hide');
    if (status !== 200 || reply?.resCode !== ResCode.PageToOpen || typeof reply.url !== 'string') return undefined;
    const posted = POSTED_CONTENT_TYPES.includes(asText(reply.contentType).toLowerCase());
    return posted ? getFormRequestSource(reply.url, reply.data) : { uri: reply.url };
  } catch (failure) {
    _NetworkError_(failure);
    return undefined;
  }
}
