import type { Screens } from '@/services/navigation';
import { TransSerialDetailScreen } from './serials/detail/TransSerialDetailScreen';
import { TransSerialMainScreen } from './serials/list/TransSerialMainScreen';
import { CheckInScreen } from './trips/checkIn/CheckInScreen';
import { ManualCheckInScreen } from './trips/detail/ManualCheckInScreen';
import { TripDetailScreen } from './trips/detail/TripDetailScreen';
import { TripListScreen } from './trips/list/TripListScreen';

export const travelScreens: Screens = {
  TransSerialMain: TransSerialMainScreen,
  TransSerialDetail: TransSerialDetailScreen,
  AMapCheckIn: CheckInScreen,
  TripRecord: TripListScreen,
  TripRecordDetail: TripDetailScreen,
  ManualCheckIn: ManualCheckInScreen,
};
