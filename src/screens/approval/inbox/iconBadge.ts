/** What the inbox loads beside its list. It works without any of this, so failures pass in silence. */
import type { SignedInUser } from '@contract/people';
import { isPresent } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { fetchApproveList } from '@/services/api/approval';
import { ajaxWrapperCleanCache, getInfo } from '@/services/engine';
import { _SetUserDefault_ } from '@/services/host/userDefaults';
import { refreshProfile } from '@/services/preferences';
import { fetchHeaderTypes, headerTypesMissing, storeHeaderTypes } from '@/services/setup/headerTypes';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';

/** Writes the number of waiting nodes on the app's icon. */
export function updateIconBadge(): void {
  fetchApproveList().then(({ data }) => {
    if (!Array.isArray(data?.approve)) return;
    _SetUserDefault_([{ key: 'application_icon_badge_number', value: String(data.approve.length) }]);
  }, ignoreFailure);
}

/** The home screen has loaded these, unless the inbox was opened before it was done. */
export function loadMissingBaseData(): void {
  const { user_data, profile } = store.getState().baseDataReducer;
  if (headerTypesMissing()) fetchHeaderTypes().then(storeHeaderTypes, () => ajaxWrapperCleanCache());
  if (!isPresent(user_data.user_id)) {
    getInfo<SignedInUser>('user').then((user) => store.dispatch(updateUserDataAction(user)), ignoreFailure);
  }
  if (profile.company_interface === undefined) refreshProfile().catch(ignoreFailure);
}
