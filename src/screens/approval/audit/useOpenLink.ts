import { useCallback } from 'react';
import { useOpenExternalLink } from '@/components/UIComponent/cells/useOpenExternalLink';
import { showAttachment } from '@/services/host/attachments';

/** In the texts of an audit, a link that isn't a web address names an attachment. */
export function useOpenLink(modal = false): (link: string) => unknown {
  const openPage = useOpenExternalLink(modal);
  return useCallback(
    (link) => (link.startsWith('http') ? openPage(link) : showAttachment({ file_name: link, attachment_url: link })),
    [openPage],
  );
}
