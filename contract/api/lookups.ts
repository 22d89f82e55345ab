import type { Flag } from '../base';
import type { GlobalColumnSettings } from '../columns';

export interface CityRecord {
  city_id: number;
  city_name?: string;
  show_name?: string;
  /** The user has marked the city as a favourite. */
  frequent_use_flag?: Flag;
  description?: string;
  nationality_code?: string;
  [member: string]: unknown;
}

export interface DepartmentRecord {
  department_id: number;
  department_name?: string;
  /** The parent department. */
  supervisor_id?: number | null;
  description?: string | null;
  department_code?: string;
  [member: string]: unknown;
}

export interface PositionRecord {
  position_id: number;
  position_name?: string;
  /** "virtual_position" and "shared_position" stand for nobody in particular. */
  internal_type?: string | null;
  [member: string]: unknown;
}

export interface ColumnAdvancedConfigEntry {
  column_type: string;
  json_config?: GlobalColumnSettings;
}
