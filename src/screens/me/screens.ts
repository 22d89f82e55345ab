import type { Screens } from '@/services/navigation';
import { AboutMeScreen } from './tab/AboutMeScreen';

export const meScreens: Screens = {
  AboutMe: AboutMeScreen,
};
