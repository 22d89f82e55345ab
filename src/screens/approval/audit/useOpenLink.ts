import { useCallback } from 'react';
import { useOpenExternalLink } from '@/components/UIComponent/cells/useOpenExternalLink';
import { isUnsafeLink } from '@/services/addresses';
import { showAttachment } from '@/services/host/attachments';
import { showRefusal } from '@/services/host/links';

/** In the texts of an audit, a link that isn't a web address names an attachment. */
export function useOpenLink(modal = false): (link: string) => unknown {
  const openPage = useOpenExternalLink(modal);
  return useCallback(
    (link) => {
      const address = link.trim();
      if (address.startsWith('http')) return openPage(address);
      return isUnsafeLink(address) ? showRefusal() : showAttachment({ file_name: address, attachment_url: address });
    },
    [openPage],
  );
}
