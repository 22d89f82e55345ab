import type { MenuEntry } from '@contract/api/profile';
import type { SignedInUser } from '@contract/people';
import { getMenuNames } from '@/common/format';
import { isYes } from '@/common/json';

const DEFAULT_CALLING_CODE = '86';

/** What a person may change of themselves, as it is saved. What the record never had stays undefined, and unsent. */
export function readProfile({ mobile, gender, base_city, attachment_url, country_calling_code }: SignedInUser) {
  return {
    mobile,
    gender,
    base_city: base_city ?? null,
    attachment_url,
    country_calling_code: country_calling_code || DEFAULT_CALLING_CODE,
  };
}

export type Profile = ReturnType<typeof readProfile>;

export function isProfileLocked(companyLock: unknown, menus: readonly MenuEntry[]): boolean {
  return isYes(companyLock) || !getMenuNames(menus).includes('userInfo');
}
