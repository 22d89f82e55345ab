import { useCallback } from 'react';
import { NavigationPageType, useNavigator } from '@/services/navigation';
import { font, ink } from '../foundation';
import { Markdown } from '../kit/Markdown';
import { resolveExternalLink } from './externalLink';

const body = { ...font.caption, color: ink.normal };

/** Has the server resolve a link, and opens in the app what it leads to. */
export function useOpenExternalLink(modal: boolean): (address: string) => Promise<void> {
  const navigator = useNavigator();
  return useCallback(
    async (address) => {
      const source = await resolveExternalLink(address);
      if (source) navigator.push(NavigationPageType.WebView, { ModalFlag: modal, source });
    },
    [navigator, modal],
  );
}

/** A section's description. */
export function MarkdownDescription({ markdown, modal }: { markdown: string; modal: boolean }) {
  return <Markdown markdown={markdown} textStyle={body} onPressLink={useOpenExternalLink(modal)} />;
}
