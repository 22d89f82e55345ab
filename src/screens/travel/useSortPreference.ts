import { ignoreFailure } from '@/common/promises';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, type ReceiverName } from '@/services/navigation';
import type { ProfileRefresh } from '@/services/navigation/results';
import { refreshProfile, usePreferences } from '@/services/preferences';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';

/** The order that the user has saved for a list. Without the profile, the list comes in the server's order. */
export function useSortPreference(
  key: keyof ReturnType<typeof usePreferences>,
  onFailure: (failure: unknown) => void = ignoreFailure,
): unknown {
  useLoad({ load: () => loadMissing(commonNeeds('profile')), onFailure });
  useHandBack<ReceiverName<ProfileRefresh>>(
    ({ ProfileRefreshFlag }) => ProfileRefreshFlag && refreshProfile().catch(onFailure),
  );
  return usePreferences()[key];
}
