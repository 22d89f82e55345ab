/** What stands between signing in and working: privacy consent, password expiry, the company's notice. */
import type { CompanyNotice } from '@contract/api/home';
import type { SignedInUser } from '@contract/people';
import { formatDateLocal } from '@/common/dates';
import { asList, isPresent, isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { t, translations } from '@/i18n';
import { _HandleError_, confirm } from '@/services/alerts';
import { fetchCompanyNotice, fetchPasswordExpiration } from '@/services/api/home';
import { ReactActionHandler } from '@/services/host/nativeModules';
import type { Navigator } from '@/services/navigation';

function passPrivacy(user: SignedInUser, navigator: Navigator): boolean {
  if (isPresent(user.licence_agree_date) || !isYes(user.company?.company_flag?.privacy_check)) return true;
  navigator.push('PrivacyPolicy', { LicenceAgreeFlag: true });
  return false;
}

async function passPassword(navigator: Navigator): Promise<boolean> {
  const answer = await fetchPasswordExpiration().catch(ignoreFailure);
  const { expiredOn, remindOn } = answer?.data ?? {};
  if (typeof expiredOn !== 'number') return true;
  if (expiredOn < Date.now()) {
    const reset = () => ReactActionHandler.passwordExpired();
    _HandleError_(t('MSG.PasswordExpired'), t('MSG.PleaseResetPassword'), t('button.reset'), reset);
    return false;
  }
  if (typeof remindOn !== 'number' || remindOn >= Date.now()) return true;

  const changeNow = await confirm({
    title: t('MSG.PasswordExpiredHint'),
    message: `${t('MSG.PasswordExpiredDate')}: ${formatDateLocal(expiredOn)}, ${t('MSG.PasswordExpiredNotice')}`,
  });
  if (changeNow) navigator.push('MePassword', {});
  return !changeNow;
}

/** A gate that sends the user away ends the chain. Answers the notice that is to be shown, if any. */
export async function passGates(user: SignedInUser, navigator: Navigator): Promise<CompanyNotice | undefined> {
  if (!passPrivacy(user, navigator) || !(await passPassword(navigator))) return undefined;
  return (await fetchCompanyNotice())[0];
}

// Asked in the language on offer, so these don't come from the text tables.
const SWITCH_TO_CHINESE = { title: '是否将系统语言切换为中文', cancelText: '否', confirmText: '是' };
const SWITCH_TO_ENGLISH = {
  title: 'Should the system language be switched to English?',
  cancelText: 'No',
  confirmText: 'Yes',
};

/** Whoever read the privacy policy in another language may want the whole client in it. */
export async function offerLanguage(language: string | undefined, { company }: SignedInUser): Promise<void> {
  if (!language || language === translations.getLanguage() || !asList(company?.language_list).includes(language))
    return;
  if (await confirm(language === 'zh_CN' ? SWITCH_TO_CHINESE : SWITCH_TO_ENGLISH)) {
    ReactActionHandler.changeLanguage(language);
  }
}
