/** The launch values, the user, the profile codes and master data. */
import type { Nation } from '@contract/api/me';
import type { ExternalPersonLevel } from '@contract/api/accounts';
import type { ApprovalShortcut } from '@contract/api/approval';
import type { PlatformItems } from '@contract/api/booking';
import type { StatusRecord } from '@contract/api/documents';
import type { AiHelperConfig } from '@contract/api/home';
import type { DepartmentRecord, PositionRecord } from '@contract/api/lookups';
import type { ProfileEntry } from '@contract/api/profile';
import type { Id, Maybe } from '@contract/base';
import type { FndUser } from '@contract/people';
import { DefaultBaseUrl } from '@/common/enums';
import { asRecords, isPresent, parseJson } from '@/common/json';
import { defineSlice } from '../defineSlice';
import { mergeKeyedList } from '../keyedList';
import { initialBaseData, type AttachmentTypingStatus, type GlPeriod, type SystemSwitches } from './baseDataState';

/**
 * These three share one table of effects, keyed by action type. A type declared twice in this
 * slice would silently lose its first effect, so each string must be unique here.
 */
const { on, sets, reducer } = defineSlice(initialBaseData);

/**
 * The reducer looks effects up at dispatch, so it also knows the actions declared below.
 */
export const baseDataReducer = reducer;

/**
 * Creators made with `sets` replace the whole field. Only null or undefined brings the initial
 * value back; an empty list or text is stored as given.
 */
export const updateTokenAction = sets('TOKEN', 'token');
export const updateApiServerAction = sets('API_SERVER', 'api_server');
export const updateLocaleAction = sets('LOCALE', 'locale');
export const updateThemeAction = sets('THEME', 'theme');
/**
 * The user is replaced, not merged, so a partial record would drop the other fields, among them
 * the `user_id` that `useUserId` reads.
 */
export const updateUserDataAction = sets('USER_DATA', 'user_data');
export const updateMenuUserAction = sets('MENU_USER', 'menu_user');
export const updateHomeListAction = sets('HOME_LIST', 'home_list');
export const updateAiAttachmentConfigDataAction = sets('AI_ATTACHMENT_CONFIG', 'ai_attachment_config_list');
export const updateAccumulationTypeDataAction = sets('ACCUMULATION_TYPE', 'accumulation_type');
export const updateAttachmentTypeDataAction = sets('ATTACHMENT_TYPE', 'attachment_type');
export const updateCountryConfigAction = sets('COUNTRY_CONFIG', 'country_config');
export const updateDeliveryStatusAction = sets('DELIVERY_STATUS', 'delivery_status');
export const updateExpBookAction = sets('EXP_BOOK', 'exp_book');
export const updateHotCityListAction = sets('HOT_CITY_LIST', 'hot_city_list');
export const updateLedgerConfig = sets('LEDGER_CONFIG', 'ledger_config');
export const updateMapInfoAction = sets('MAP_INFO', 'map_info');
export const updatePayMethodDataAction = sets('PAY_METHOD', 'pay_method');
export const updatePlatformDataAction = sets('PLATFORM', 'platform');
export const updateProjectColumnAction = sets('PROJECT_COLUMN', 'project_column');
export const updateTaxClassificationCodeAction = sets('TAX_CLASSIFICATION_CODE', 'tax_classification_code');
export const updateWorkflowErrorCodeAction = sets('WORKFLOW_ERROR_CODE', 'workflow_error_code');
export const updateWorkflowStepAction = sets('WORKFLOW_STEP', 'workflow_step');

/**
 * `||` makes an empty address fall back to the default as well, which `sets` would not do.
 */
export const updateBaseUrlAction = on<Maybe<string>>('BASE_URL', (url) => ({ base_url: url || DefaultBaseUrl }));

/** A value that is empty or no JSON makes its code null; codes that are not named keep their values. */
export const updateProfileCodeAction = on<Maybe<ProfileEntry[]>>('PROFILE_CODE', (entries, { profile }) => {
  // Entries without a code are dropped first, since they would otherwise all land under one
  // meaningless key.
  const parsed = asRecords(entries)
    .filter(({ profile_code }) => profile_code)
    .map(({ profile_code, value }) => [profile_code, parseJson(value) ?? null]);
  // With `{a: 1, b: 2}` held and b arriving as 3, the profile becomes `{a: 1, b: 3}`. If a code
  // comes twice, the later entry wins. When no entry is usable, the slice keeps its identity and
  // selectors see no change.
  return parsed.length > 0 ? { profile: { ...profile, ...Object.fromEntries(parsed) } } : undefined;
});

/** The first value of a switch stays. */
export const updateSysConfigDataAction = on<Maybe<SystemSwitches>>('SYS_CONFIG', (switches, { sys_config }) => ({
  sys_config: { ...switches, ...sys_config },
}));

/**
 * Shortcuts without a sequence number count as 0: numbers 2, none, 1 come out as none, 1, 2. Equal
 * numbers keep the order in which they arrived.
 */
export const updateShortcutAction = on<Maybe<ApprovalShortcut[]>>('SHORTCUT', (shortcuts) => ({
  shortcut: asRecords(shortcuts).sort((one, other) => (one.sequence_num ?? 0) - (other.sequence_num ?? 0)),
}));

/**
 * The flag is set even when no configuration came, so a reader can tell an empty answer from one
 * that is still awaited.
 */
export const updateAiHelperConfigDataAction = on<Maybe<AiHelperConfig>>('AI_HELPER_CONFIG', (config) => ({
  ai_helper_config: config ?? {},
  ai_helper_config_loaded: true,
}));

export const updateAiAttachmentTypeHashDataAction = on<Maybe<Record<string, AttachmentTypingStatus>>>(
  'AI_ATTACHMENT_TYPE_HASH',
  (changes, state) => {
    // Changes are laid over the held entries before the filter runs. That order lets a change
    // remove an entry: if an attachment is held with "Y" and a change brings "N", the new status
    // wins and the filter drops it.
    const entries = Object.entries({ ...state.ai_attachment_type_hash, ...changes });
    // Both the session and "Y" are required; an entry set to null falls out too.
    const beingTyped = entries.filter(([, typing]) => typing?.session_uuid && typing.status === 'Y');
    return { ai_attachment_type_hash: Object.fromEntries(beingTyped) };
  },
);

/**
 * Ledgers gather over several answers. Unlike the system switches, a newer currency replaces the
 * one held for the same branch.
 */
export const updateBranchGlLedgerAction = on<Maybe<Record<Id, string>>>('BRANCH_GL_LEDGER', (currencies, state) => ({
  branch_gl_ledger: { ...state.branch_gl_ledger, ...currencies },
}));

/**
 * An entry lacking its key or its value changes nothing, so a failed answer can't wipe the items
 * already held for a platform.
 */
export const updatePlatformItemHashAction = on<Maybe<{ key: Maybe<string>; value: Maybe<PlatformItems> }>>(
  'PLATFORM_ITEM',
  (entry, { platformItemHash }) =>
    entry?.key && entry.value ? { platformItemHash: { ...platformItemHash, [entry.key]: entry.value } } : undefined,
);

export const updateStatusDataAction = on<Maybe<{ headerTypeId: Maybe<number>; data: Maybe<StatusRecord[]> }>>(
  'STATUS',
  (entry, { status: { list, hash } }) => {
    // An empty answer leaves the statuses already known for the type.
    if (!isPresent(entry?.headerTypeId) || !entry.data?.length) return undefined;
    const id = entry.headerTypeId;
    // The id enters `list` once only. With list [3, 5], statuses for 5 replace `hash[5]` and leave
    // the list alone, while those for 7 make it [3, 5, 7].
    return { status: { list: id in hash ? list : [...list, id], hash: { ...hash, [id]: entry.data } } };
  },
);

/**
 * Departments add up over several lookups; missing or empty records leave the held list as it is.
 */
export const updateDepartmentListDataAction = on<Maybe<DepartmentRecord[]>>('DEPARTMENT_LIST', (records, state) => ({
  departments: mergeKeyedList(state.departments, records, ({ department_id }) => department_id),
}));

export const updateExternalPersonLevelAction = on<Maybe<ExternalPersonLevel[]>>(
  'EXTERNAL_PERSON_LEVEL',
  (levels, state) => ({
    external_person_level: mergeKeyedList(state.external_person_level, levels, ({ level_id }) => level_id),
  }),
);

/**
 * A user who arrives again replaces the held record whole, so fields that only the older record
 * had are lost.
 */
export const updateFndUserListDataAction = on<Maybe<FndUser[]>>('FND_USER_LIST', (users, state) => ({
  fnd_user_list: mergeKeyedList(state.fnd_user_list, users, ({ user_id }) => user_id),
}));

/**
 * A period whose id is 0 or not a number gets no key, and the merge then skips it.
 */
export const updateGlPeriodDataAction = on<Maybe<GlPeriod[]>>('GL_PERIOD', (periods, state) => ({
  gl_period: mergeKeyedList(state.gl_period, periods, ({ period_id }) =>
    typeof period_id === 'number' && period_id !== 0 ? period_id : undefined,
  ),
}));

/**
 * Nations are keyed by a text code, unlike the other keyed lists here, so codes differing only in
 * case would make two entries.
 */
export const updateNationDataAction = on<Maybe<Nation[]>>('NATION_DATA', (nations, state) => ({
  nation: mergeKeyedList(state.nation, nations, ({ nationalityTwoCode }) => nationalityTwoCode),
}));

export const updatePositionDataAction = on<Maybe<PositionRecord[]>>('POSITION_DATA', (positions, state) => ({
  fnd_position: mergeKeyedList(state.fnd_position, positions, ({ position_id }) => position_id),
}));
