import { useCallback } from 'react';
import { fetchExternalPage } from '@/services/externalPage';
import { showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { useNavigator } from '@/services/navigation';

/** Has the server resolve a link, and opens in the app what it leads to. */
export function useOpenExternalLink(modal: boolean): (address: string) => void {
  const navigator = useNavigator();
  return useCallback(
    (address) => {
      const open = async () => {
        const source = await withBusy(fetchExternalPage(address));
        navigator.push('WebView', { ModalFlag: modal, source });
      };
      showFailureOf(open());
    },
    [navigator, modal],
  );
}
