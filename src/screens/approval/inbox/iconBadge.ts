import { ignoreFailure } from '@/common/promises';
import { fetchApproveList } from '@/services/api/approval';
import { _SetUserDefault_ } from '@/services/host/userDefaults';

/** Writes the number of waiting nodes on the app's icon. */
export function updateIconBadge(): void {
  fetchApproveList().then(({ data }) => {
    if (!Array.isArray(data?.approve)) return;
    _SetUserDefault_([{ key: 'application_icon_badge_number', value: String(data.approve.length) }]);
  }, ignoreFailure);
}
