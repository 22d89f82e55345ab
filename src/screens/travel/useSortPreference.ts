import { ignoreFailure } from '@/common/promises';
import { useHandBack, useOnFocus, type ReceiverName } from '@/services/navigation';
import type { ProfileRefresh } from '@/services/navigation/results';
import { refreshProfile, usePreferences } from '@/services/preferences';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';

/** The order that the user has saved for a list. Without the profile, the list comes in its default order. */
export function useSortPreference(
  key: keyof ReturnType<typeof usePreferences>,
  onFailure: (failure: unknown) => void = ignoreFailure,
): unknown {
  useOnFocus(() => {
    loadMissing(commonNeeds('profile')).catch(onFailure);
  });
  useHandBack<ReceiverName<ProfileRefresh>>(
    ({ ProfileRefreshFlag }) => ProfileRefreshFlag && refreshProfile().catch(onFailure),
  );
  return usePreferences()[key];
}
