import type { Screens } from '@/services/navigation';
import { HomeMainScreen } from './main/HomeMainScreen';
import { WebViewScreen } from './web/WebViewScreen';

export const homeScreens: Screens = { HomeMain: HomeMainScreen, WebView: WebViewScreen };
