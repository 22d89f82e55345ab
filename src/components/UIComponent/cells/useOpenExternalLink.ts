import { useCallback } from 'react';
import { NavigationPageType, useNavigator } from '@/services/navigation';
import { resolveExternalLink } from './externalLink';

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
