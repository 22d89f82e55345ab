/*
 * Ties the home page to its loads. One refresh function, made on the first render, runs at each
 * focus, on the host's request and whenever the caller asks, while its findings collect in state
 * for the page to show. Screens that hand back and events from the host lead on to a language
 * offer, the password screen or a new claim.
 */
import { useState } from 'react';
import type { NativeNotificationEvent } from '@contract/host';
import { asNumber, asRecord } from '@/common/json';
import { showFailureOf } from '@/services/failures';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useHandBack, useNavigator, useOnFocus } from '@/services/navigation';
import { store } from '@/store';
import { offerLanguage } from '../startUp/gates';
import { prepareHome, type HomeFindings } from '../startUp/startHome';
import { useReceiptImports } from './useReceiptImports';

/** Starts the client's loads, and from then on answers the focus, returning screens and the host. */
export function useHome(): HomeFindings & { refresh: () => Promise<void> } {
  const navigator = useNavigator();
  const [findings, setFindings] = useState<HomeFindings>({});
  // Loads may report at different times, so each finding is merged into the known ones instead of
  // replacing them.
  const [refresh] = useState(() => prepareHome(navigator, (found) => setFindings((known) => ({ ...known, ...found }))));

  useOnFocus(() => showFailureOf(refresh()));
  useReceiptImports('HomeMain');

  useHandBack<'HomeMain'>(({ fromPrivacy, privacy_language }) => {
    if (fromPrivacy) showFailureOf(offerLanguage(privacy_language, store.getState().baseDataReducer.user_data));
  });

  function createSpokenClaim(spoken: { asr_header: string }) {
    const headerTypeId = asNumber(asRecord(spoken.asr_header)['header_type_id']);
    // Without a usable header type, 0 included, no claim is opened.
    if (!headerTypeId) return;
    navigator.push('ClaimMain', {
      headerTypeId,
      createProps: JSON.stringify(spoken),
      CreateNewFlag: true,
      GoBackFlag: true,
      Root: 'MainTab',
    });
  }

  useHostEvent('NativeNotification', (event: NativeNotificationEvent) => {
    switch (event.type) {
      case 'refresh':
        return refresh();
      case 'change_password':
        return navigator.push('MePassword', {});
      case 'init_claim':
        return createSpokenClaim(event.key);
    }
  });

  return { ...findings, refresh };
}
