/*
 * Describes the shape of the base data slice and gives its starting values. The reducer built on
 * it hands out these values at the start and after the store is emptied, and the plain setters
 * return to them when data is missing. Lists that are replaced as a whole are arrays; records that
 * gather over several answers are keyed lists, with the ids in order of arrival and the records by
 * id.
 */
import type { Nation } from '@contract/api/me';
import type { Country, ExternalPersonLevel } from '@contract/api/accounts';
import type { ApprovalShortcut } from '@contract/api/approval';
import type { PlatformData, PlatformItems } from '@contract/api/booking';
import type { StatusRecord } from '@contract/api/documents';
import type { CommodityTaxCode } from '@contract/api/expenses';
import type { AiHelperConfig, AttachmentTypingService, HomeList } from '@contract/api/home';
import type { DocumentBook, LedgerConfig } from '@contract/api/ledgers';
import type { CityRecord, DepartmentRecord, PositionRecord } from '@contract/api/lookups';
import type { MenuEntry, Profile } from '@contract/api/profile';
import type { Flag, Id, UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { AccumulationType, AttachmentType, KeyedList, PayMethod, ValueListEntry } from '@contract/config';
import type { FndUser, SignedInUser } from '@contract/people';
import { getMergedTheme, type MergedTheme } from '@/common/theme';
import { emptyKeyedList } from '../keyedList';

/** "Y" with a session while the typing service works on an attachment. */
export interface AttachmentTypingStatus {
  status: Flag;
  /**
   * Without a session the entry isn't kept in the store, even if its status is "Y".
   */
  session_uuid?: string;
}

/**
 * A switch that never arrived is undefined. Once held, later answers can't change its value until
 * the store is emptied.
 */
export interface SystemSwitches {
  AI001_ai_approval?: boolean;
  IAA001_ai_assist?: boolean;
  [name: string]: unknown;
}

/**
 * Fields are optional, as a record is taken as it comes; only a nonzero numeric `period_id` gets
 * it into the store.
 */
export type GlPeriod = UnknownRecord & {
  period_id?: number;
  period_name?: string;
  start_date?: number;
  end_date?: number;
};
export interface BaseDataState {
  // The launch values
  token: string;
  /** The server root. */
  api_server: string;
  /** The root of the web front end. */
  base_url: string;
  locale: string;
  theme: MergedTheme;

  // The user and the company's switches
  user_data: SignedInUser;
  /**
   * A code may be held as null, so having the key doesn't mean having a usable value.
   */
  profile: Profile;
  menu_user: MenuEntry[];
  sys_config: SystemSwitches;
  home_list: HomeList;
  /**
   * In ascending order of `sequence_num`.
   */
  shortcut: ApprovalShortcut[];
  ai_helper_config: AiHelperConfig;
  /**
   * Turns true with the first answer, even one without a configuration.
   */
  ai_helper_config_loaded: boolean;
  ai_attachment_config_list: AttachmentTypingService[];
  /** By attachment address; holds only the attachments that are being typed. */
  ai_attachment_type_hash: Record<string, AttachmentTypingStatus>;

  // Master data
  accumulation_type: AccumulationType[];
  attachment_type: AttachmentType[];
  /** The currency of each branch's general ledger. */
  branch_gl_ledger: Record<Id, string>;
  country_config: Country[];
  delivery_status: ValueListEntry[];
  departments: KeyedList<DepartmentRecord>;
  exp_book: DocumentBook[];
  external_person_level: KeyedList<ExternalPersonLevel>;
  fnd_position: KeyedList<PositionRecord>;
  fnd_user_list: KeyedList<FndUser>;
  gl_period: KeyedList<GlPeriod>;
  hot_city_list: CityRecord[];
  ledger_config: LedgerConfig[];
  map_info: UnknownRecord;
  /**
   * Keyed by two-letter nationality code, hence the text key.
   */
  nation: KeyedList<Nation, string>;
  pay_method: PayMethod[];
  platform: PlatformData;
  /**
   * By the key that comes with each platform item action.
   */
  platformItemHash: Record<string, PlatformItems>;
  project_column: ColumnDefinition[];
  /** The statuses of each document type. */
  status: KeyedList<StatusRecord[]>;
  tax_classification_code: Record<string, CommodityTaxCode>;
  workflow_error_code: ValueListEntry[];
  workflow_step: ValueListEntry[];
}

/**
 * Must not be changed in place: `sets` hands these very objects out again as reset values, so a
 * changed one would come back as the wrong start.
 */
export const initialBaseData: BaseDataState = {
  token: '',
  api_server: '',
  base_url: '',
  locale: '',
  theme: getMergedTheme(undefined),

  user_data: {},
  profile: {},
  menu_user: [],
  sys_config: {},
  home_list: {},
  shortcut: [],
  ai_helper_config: {},
  ai_helper_config_loaded: false,
  ai_attachment_config_list: [],
  ai_attachment_type_hash: {},

  accumulation_type: [],
  attachment_type: [],
  branch_gl_ledger: {},
  country_config: [],
  delivery_status: [],
  departments: emptyKeyedList(),
  exp_book: [],
  external_person_level: emptyKeyedList(),
  fnd_position: emptyKeyedList(),
  fnd_user_list: emptyKeyedList(),
  gl_period: emptyKeyedList(),
  hot_city_list: [],
  ledger_config: [],
  map_info: {},
  nation: emptyKeyedList(),
  pay_method: [],
  platform: {},
  platformItemHash: {},
  project_column: [],
  status: emptyKeyedList(),
  tax_classification_code: {},
  workflow_error_code: [],
  workflow_step: [],
};
