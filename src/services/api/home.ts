/** What the home page shows and loads. */
import type {
  AiHelperConfig,
  ApplicationList,
  CompanyNotice,
  HomeList,
  ItineraryDay,
  PasswordExpiration,
  ServerTranslations,
} from '@contract/api/home';
import type { Flag, Id } from '@contract/base';
import type { ServerReply } from '@contract/server';
import { mended, payloadList } from './answers';
import { mobileService, partnerService, productService } from './request';

export function getHomeList() {
  // The home list and the application list are typed as bare bodies and pass through `mended`, not
  // `payloadList`, because each is an object and not a wrapped list.
  return mobileService.get<HomeList>('index').then(mended);
}

export function getMyAppList() {
  return mobileService.get<ApplicationList>('index/apps').then(mended);
}

export function getItinerary() {
  return partnerService.get<ServerReply<ItineraryDay[]>>('itinerary/myItinerary').then(payloadList);
}

export function fetchCompanyNotice() {
  return productService.get<ServerReply<CompanyNotice[]>>('notice/effective').then(payloadList);
}

/** With "N" the notice is never shown again. */
export function updateCompanyNotice(notice_id: Id, notify_flag: Flag) {
  // The flag belongs to one notice, so several notices need a call each.
  return productService.unread.put('notice/effective', { notice_id, notify_flag });
}

export function fetchPasswordExpiration() {
  // Returned as the server sends it, with neither unwrapping nor a default; the fields lie
  // directly in the body.
  return productService.get<PasswordExpiration>('companyPasswordPolicy/myExpiration');
}

export function fetchAiHelperConfig() {
  return productService.get<ServerReply<AiHelperConfig[]>>('aiHelperConfig/user').then(payloadList);
}

export function fetchTranslationAll() {
  // The translations stay in the server's wrapper, so a caller reads them from `data`, unlike the
  // lists above, which `payloadList` has already taken out.
  return productService.get<ServerReply<ServerTranslations>>('translation/all');
}
