/*
 * Maps the names of the picker screens to their components; `satisfies` checks them against
 * `Screens` without widening the object's own type to a partial one.
 */
import type { Screens } from '@/services/navigation';
import { CustomBatchPicker } from './batch/CustomBatchPicker';
import { CityPicker } from './city/CityPicker';
import { DepartmentPicker } from './department/DepartmentPicker';
import { UserPicker } from './user/UserPicker';
import { AbstractLongWebConfigPicker, LongWebConfigPicker } from './valueList/ValueListPicker';

export const pickerScreens = {
  AbstractLongWebConfigPicker,
  LongWebConfigPicker,
  CustomBatchPicker,
  CityPicker,
  DepartmentPicker,
  UserPicker,
} satisfies Partial<Screens>;
