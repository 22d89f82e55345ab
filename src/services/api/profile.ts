/** Profile codes, menus and switches. Preferences are changed through `savePreferences`, which merges them. */
import type { MenuEntry, ProfileEntry } from '@contract/api/profile';
import type { Flag } from '@contract/base';
import { bodyList, listIn, unreadable } from './answers';
import { documentService, productService } from './request';

/** Not even an empty body may pass for a user without preferences: the next save would replace them. */
async function fetchProfile(...profile_code: string[]): Promise<ProfileEntry[]> {
  const answer = await documentService.post<ProfileEntry[]>('profile', { profile_code });
  if (!Array.isArray(answer.data)) throw unreadable();
  return bodyList(answer);
}

export function fetchProfileCode() {
  return fetchProfile('company_interface', 'user_interface', 'invoice');
}

export function fetchUserInterface() {
  return fetchProfile('user_interface');
}

/** Replaces all of the user's preferences by the given JSON text. */
export function updateUserInterface(value: string) {
  return documentService.unread.put('profile', [{ profile_code: 'user_interface', value }]);
}

export function updateMyAppProfile(value: string) {
  return documentService.unread.put('profile', [{ profile_code: 'mobile_home_menu', value }]);
}

export function fetchMenuUser() {
  return productService.get<MenuEntry[]>('menu/user').then(({ data }) => listIn(data));
}

export function getCompanySwitchCheck(code: string) {
  return productService.get<{ enabled_flag?: Flag }>('opera/inner/switchCheck', { code });
}
