/** The service's own pages about privacy. */
import { PublicSiteRoot } from '@/common/enums';
import { store } from '@/store';
import { buildAddress } from './addresses';

export const PrivacyPage = {
  PrivacyPolicy: 'embedded/privacy-policy.html',
  ThirdInfo: 'embedded/privacy-third-info-collection.html',
  ios: 'embedded/privacy-ios-info.html',
  android: 'embedded/privacy-android-info.html',
} as const;

export const isChinese = (language: string) => language === 'zh_CN' || language === 'zh_TW';

export const publicSiteRoot = () => PublicSiteRoot || `${store.getState().baseDataReducer.base_url}/`;

/** The site is Chinese, and has English for everybody else. A page that isn't translated is given no language. */
export function privacyAddress(page: keyof typeof PrivacyPage, language?: string): string {
  const query = language === undefined || isChinese(language) ? {} : { locale: 'en_US' };
  return buildAddress(publicSiteRoot(), PrivacyPage[page], query);
}
