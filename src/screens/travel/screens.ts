import type { Screens } from '@/services/navigation';
import { ExpenseBindingManagerScreen } from './binding/ExpenseBindingManagerScreen';
import { OrderListManagerScreen } from './orders/OrderListManagerScreen';
import { OrderMainScreen } from './orders/OrderMainScreen';
import { TransSerialDetailScreen } from './serials/detail/TransSerialDetailScreen';
import { TransSerialMainScreen } from './serials/list/TransSerialMainScreen';
import { ExpenseGroupTagEditScreen } from './tags/ExpenseGroupTagEditScreen';
import { TransactionFlowManagerScreen } from './transactions/TransactionFlowManagerScreen';
import { CheckInScreen } from './trips/checkIn/CheckInScreen';
import { ManualCheckInScreen } from './trips/detail/ManualCheckInScreen';
import { TripDetailScreen } from './trips/detail/TripDetailScreen';
import { TripListScreen } from './trips/list/TripListScreen';

export const travelScreens = {
  TransSerialMain: TransSerialMainScreen,
  TransSerialDetail: TransSerialDetailScreen,
  TransactionFlowManager: TransactionFlowManagerScreen,
  ExpenseBindingManager: ExpenseBindingManagerScreen,
  ExpenseGroupTagEdit: ExpenseGroupTagEditScreen,
  OrderMain: OrderMainScreen,
  OrderListManager: OrderListManagerScreen,
  AMapCheckIn: CheckInScreen,
  TripRecord: TripListScreen,
  TripRecordDetail: TripDetailScreen,
  ManualCheckIn: ManualCheckInScreen,
} satisfies Partial<Screens>;
