import type { Screens } from '@/services/navigation';
import { CityPicker } from './city/CityPicker';
import { DepartmentPicker } from './department/DepartmentPicker';
import { UserPicker } from './user/UserPicker';
import { AbstractLongWebConfigPicker, LongWebConfigPicker } from './valueList/ValueListPicker';

export const pickerScreens: Screens = {
  AbstractLongWebConfigPicker,
  LongWebConfigPicker,
  CityPicker,
  DepartmentPicker,
  UserPicker,
};
