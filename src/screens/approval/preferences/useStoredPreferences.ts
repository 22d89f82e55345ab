import type { UserInterface } from '@contract/api/profile';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type HandBack, type NavigationPageType, type ReturnTo } from '@/services/navigation';
import { getPreferences, refreshPreferences, savePreferences } from '@/services/preferences';
import { send } from '@/services/sending';

/**
 * The preferences as the server has them, and the way to save and leave. `stored` stays missing after a failed load:
 * a screen then saves only what the user has picked, so that its defaults overwrite nothing.
 */
export function useStoredPreferences<Name extends NavigationPageType>(
  Root: ReturnTo<Name> | undefined,
  result: HandBack<NoInfer<Name>>,
) {
  const navigator = useNavigator();
  const { data: stored } = useLoad({ load: () => refreshPreferences().then(getPreferences), busy: true });

  async function save(changes: UserInterface, busy: string): Promise<void> {
    if ((await send(navigator, { busy, request: () => savePreferences(changes) })).done)
      navigator.handBack(Root, result);
  }

  return { stored, save };
}
