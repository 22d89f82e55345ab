/*
 * Maps the home area's route names to the screens that show them.
 */
import type { Screens } from '@/services/navigation';
import { MoreApplicationScreen } from './applications/MoreApplicationScreen';
import { CompanyBulletinScreen } from './bulletins/CompanyBulletinScreen';
import { InvoiceInfoScreen } from './invoicing/InvoiceInfoScreen';
import { HomeMainScreen } from './main/HomeMainScreen';
import { PrivacyPolicyScreen } from './privacy/PrivacyPolicyScreen';
import { FinanceDeliveryScreen } from './receiving/FinanceDeliveryScreen';
import { WebViewScreen } from './web/WebViewScreen';

/**
 * `satisfies` checks each entry against the navigation's types yet keeps the exact component
 * types; Partial allows for the routes that belong to other areas.
 */
export const homeScreens = {
  HomeMain: HomeMainScreen,
  MoreApplication: MoreApplicationScreen,
  CompanyBulletin: CompanyBulletinScreen,
  PrivacyPolicy: PrivacyPolicyScreen,
  InvoiceInfo: InvoiceInfoScreen,
  FinanceDelivery: FinanceDeliveryScreen,
  WebView: WebViewScreen,
} satisfies Partial<Screens>;
