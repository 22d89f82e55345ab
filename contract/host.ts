/** What the client and the native host application say to each other. */
import type { InvoiceInput } from './expense';

/**
 * The properties with which the host opens the root component. Beside them the host may write `pelpel_bridge_flag`
 * into the key-value store: "N" turns the assistant's bridge sheet off, and the chat opens in the direct one.
 */
export interface LaunchProps {
  token?: string;
  /** The server address as the host knows it; it may end in the document service's path word. */
  api_server?: string;
  /** When missing, "zh_CN". */
  lang?: string;
  /** JSON text of the host's colour theme. */
  theme?: string;
  /** Root address of the service's web front end. */
  base_url?: string;
  version_info?: string;
  db_name?: string;
  db_location?: string;
  /** "Y" while the user acts for another user. */
  agent_flag?: string;
  /** "Y" when the user may switch between authorised companies. */
  auth_company_flag?: string;
  agent_id?: string | number;
}

export type HudKind = 'loading' | 'text' | 'success' | 'error' | 'hide';

/** The pickers, pages and scanners that the host draws; any other text is a column type. */
export type NativePickerKind =
  | 'pop_text_input'
  | 'scan_bar_code'
  | 'import_expense'
  | 'attachments'
  | 'full_attachments'
  | 'giant_file_attachments'
  | 'receipts_detail'
  | 'edit_expense'
  | 'pop_info'
  | 'native_h5'
  | 'wechat_auth'
  | 'voice_assistant'
  | 'setting'
  | 'auth_company'
  | 'me_expense'
  | (string & {});

export interface NativePickerParams {
  // Text input and info popups
  title?: string;
  required_flag?: string | null;
  placeholder?: string;
  button_title?: string;
  button_color?: string;
  input_text?: string;
  info?: string[];
  // Scanner and expense import
  batchEnableFlag?: 'Y';
  purchase_invoice?: string;
  // Attachments; `MultiSelection` "F" allows one file only
  MultiSelection?: 'F';
  max_size?: number;
  filetype_whitelist?: string[];
  // Pages
  source?: string;
  path_id?: number | string;
  // Column types
  end_user_column_name?: string | null;
  branch_id?: unknown;
  charge_department?: unknown;
  charge_user?: unknown;
  lov_id?: unknown;
  lov_name?: string | null;
  pay_id?: unknown;
  /** JSON text of the column's scope. */
  scope?: string;
  interaction_mode?: 'W' | 'R';
  disable_route_passing_point?: string;
  /** JSON text of the map settings. */
  map_config?: string;
  /** JSON text of the document, for button columns. */
  claim?: string;
  [other: string]: unknown;
}

export type UserDefaultKey =
  | 'application_icon_badge_number'
  | 'invoice_info_id'
  | 'invoice_type_source'
  | 'last_selected_invoice_type'
  | 'approval_filter_history'
  | 'approval_history_filter_history'
  | 'user_history_ids';

export interface UserDefault {
  key: UserDefaultKey;
  value: string;
}

export type HostCallback<Value> = (error: unknown, value?: Value | null) => void;

export interface HostCacheUpdate {
  type: 'home_list' | 'claim_header' | 'user_data';
  /** JSON text. */
  value: string;
}

export interface ButtonFunctionCall {
  button_func: string;
  /** JSON text of the document. */
  claim: string;
  path: string;
}

/** The native module `ReactActionHandler`. Results come only through callbacks and events. */
export interface ReactActionHandler {
  /** A duration of -1 keeps the display until it is hidden. */
  handleHUD(type: HudKind, text: string, seconds: number): void;
  showNativePicker(value: string | null, key: string, kind: NativePickerKind, params: NativePickerParams | null): void;
  getUserDefault(key: UserDefaultKey, callback: HostCallback<string>): void;
  setUserDefault(entries: UserDefault[]): void;
  /** The value is the JSON text of `{coords: {latitude, longitude}}`. */
  getCurrentLocation(callback: HostCallback<string>): void;
  /**
   * Takes the JSON text of the list; "Y" stands for the open document's attachments, "N" for pictures that are fetched
   * ahead. The host keeps each file under its `attachment_url`: on Android in the folder "attachments" of
   * `EXTERNAL_FILES_DIR`, on iOS in "~/Documents". Finished addresses come back by `DownloadStatusChange`.
   */
  downloadAttachments(attachments: string, flag: 'Y' | 'N'): void;
  pressImageAttachment(
    attachments: string,
    pressedAddress: string,
    attachmentId: number,
    deletable: 0 | 1,
    flag: 'Y',
    fieldName: string,
  ): void;
  pressFileAttachment(address: string, fileName: string, flag: 'Y' | 'N'): void;
  pressReportAttachment(address: string, headerId: number | string, extension: string): void;
  updateDatabase(updates: HostCacheUpdate[]): void;
  parseButtonFunc(call: ButtonFunctionCall, callback: HostCallback<{ value?: unknown }>): void;
  forceLogout(): void;
  passwordExpired(): void;
  changeLanguage(language: string): void;
  actAsDelegate(clientId: number | string): void;
  exitDelegation(): void;
}

export type LocationPermission = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';

/** The native module `LocationServices`, on iOS. The permission is the one for use while the app is in front. */
export interface LocationServices {
  checkPermission(): Promise<LocationPermission>;
  requestPermission(rationale: { title: string; message: string }): Promise<LocationPermission>;
  getCurrentPosition(options: { enableHighAccuracy: boolean; timeout: number; maximumAge: number }): Promise<unknown>;
}

/** The native module `FileSystemAndroid`. */
export interface FileSystemAndroid {
  EXTERNAL_FILES_DIR: string;
}

/** The display text of a picked code. A value list comes as `column_type` "lov" with its `lov_name`. */
export interface PickedDisplay {
  column_type: string;
  value: string | number;
  display_info: string;
  lov_name?: string;
}

export interface ValueChangeEvent {
  /** One entry: the picked value under the picker's key. Lists come as JSON text. */
  value?: Record<string, string>;
  display?: PickedDisplay;
  display_array?: PickedDisplay[];
  pop_text_input?: { name: string; input_text: string };
}

export type NativeNotificationEvent =
  | { type: 'scan_qr_code'; key: { invoice_input?: InvoiceInput | string } }
  | { type: 'refresh'; key?: { expense?: { identification_id?: string | number } } }
  | { type: 'change_password'; key?: unknown }
  | { type: 'init_claim'; key: { /** JSON text with `header_type_id`. */ asr_header: string } };

/** The events of the native module `ReactNativeEventEmitter`, by name. */
export interface HostEvents {
  ValueChange: ValueChangeEvent;
  NativeNotification: NativeNotificationEvent;
  /** The addresses of the attachments that are now on disk. */
  DownloadStatusChange: string[];
  KeyboardVisibilityChange: { visibility: boolean };
}

/**
 * The pictures that the client itself asks for, out of the host's resources. A company's server
 * names more of them, such as those of document types, line types, expense sources and applications. A name that the
 * host doesn't know leaves its place blank.
 */
export type HostPictureName =
  // In place of a missing name
  | 'ico_basic'
  | 'ico_others'
  | 'rec_others'
  // The home page's way to all applications
  | 'index-more'
  // The ways to add an expense
  | 'inv_manual'
  | 'inv_scan_mobile'
  | 'inv_ocr'
  | 'inv_ocr_file'
  | 'inv_customs'
  | 'inv_wechat'
  | 'inv_alipay'
  | 'inv_didi'
  | 'inv_international_image'
  | 'inv_international_file'
  // The platforms that expenses come from
  | 'wechat'
  | 'alipay'
  | 'didi'
  | 'ctrip'
  | 'booking_yibo'
  | 'hx'
  | 'meiya';

/** Properties of the native view `CacheImage`. */
export interface CacheImageProps {
  attachment_url: string;
}

/** Properties of the native view `ZoomableImage`. */
export interface ZoomableImageProps {
  attachment_url: string;
  direction?: number | string;
}

export type AnalyticsEvent = 'network_error_500' | 'home_header_type_picker_viewed' | 'claim_list_create_new_pressed';

/** The native module `Analytics`, which only hosts that collect usage events offer. */
export interface Analytics {
  logEvent(name: AnalyticsEvent, params: object): void | Promise<void>;
}
