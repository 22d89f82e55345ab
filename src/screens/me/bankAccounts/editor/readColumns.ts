/** The editor's columns, and the texts of their values. */
import type { BankAccountRecord, Country } from '@contract/api/accounts';
import type { CompanyInterface } from '@contract/api/profile';
import type { Maybe } from '@contract/base';
import type { ColumnDefinition, DisplayTexts } from '@contract/columns';
import { getDisplayKey } from '@/common/columns/keys';
import { joinTexts } from '@/common/format';
import { asList, asRecords, asText, isPresent, isYes, memberOf } from '@/common/json';
import type { ColumnCellKind } from '@/components/columns/readColumnCell';
import { findText } from '@/i18n';
import type { BankAccountParams } from '@/services/navigation/params/accounts';
import { fixedColumn } from '@/components/columns/fixedColumn';

/**
 * Does three jobs: the column's type, the prefix under which the texts of its codes are kept, and
 * the type by which a picker's answer is recognised. The three must stay equal.
 */
export const PAYMENT_TYPES = 'lov:payment type';
export const PHOTO = 'bank_card_photo';

const PICKED = ['bank_name', 'bank_branch', 'currency_code', 'payment_type', 'account_type', 'country'];
/**
 * Filled in from the chosen sub-branch along with its name.
 */
const OF_SUB_BRANCH = ['bank_code', 'state', 'city'];

/** An emptied column holds null or the empty text. */
export const isNewAccount = ({ account_id }: BankAccountParams) => asText(account_id) === '';

/**
 * The order here is the order on the screen. With mode 'Y' both the bank and the sub-branch get
 * picker types, with 'B' the sub-branch alone, and otherwise both are plain text.
 */
function builtInColumns(company: Maybe<CompanyInterface>): ColumnDefinition[] {
  const mode = company?.enable_bank_and_branch_select;
  // Leaves out 'country' because its title comes from another text key, so that column is built
  // directly. A required flag of undefined, as without a company, becomes 'N'.
  const column = (
    name: Exclude<keyof BankAccountRecord, `${string}_flag` | 'account_id' | 'id' | 'user_id' | 'country'>,
    type = 'text',
    required_flag: ColumnDefinition['required_flag'] = 'N',
  ) => fixedColumn(name, type, `MeBankAccountEditScreen.${name}`, { required_flag });
  return [
    column(PHOTO, 'attachments'),
    column('account_name', 'text', 'Y'),
    column('account_number', 'serial_num', 'Y'),
    column('currency_code', 'currency'),
    column('bank_name', mode === 'Y' ? 'bank_name' : 'text', 'Y'),
    column('bank_branch', mode === 'Y' || mode === 'B' ? 'bank_branch' : 'text', company?.account_branch_required),
    fixedColumn('country', 'country', 'ExternalPerson.columns.nationality'),
    column('bank_code'),
    column('bank_swift_id'),
    column('payment_type', PAYMENT_TYPES),
    column('bank_address'),
    column('state'),
    column('city'),
    column('account_type', 'exp_account_type'),
  ];
}

/** Settings that show no column at all count as none. */
function withSettings(columns: ColumnDefinition[], settings: ColumnDefinition[]): ColumnDefinition[] {
  // This covers an empty list of settings too, as every() is true for it.
  if (settings.every(({ hidden_flag }) => isYes(hidden_flag))) return columns;
  // Goes through the built-in columns, not the settings. A setting can therefore hide, rename or
  // require a column, but can't add one or change the order, and a column without a setting stays
  // as built.
  return columns.flatMap((column) => {
    const name = column.application_column_name;
    const setting = settings.find(({ application_column_name }) => application_column_name === name);
    if (!setting) return column;
    if (isYes(setting.hidden_flag)) return [];
    // An empty title in the settings falls back to the built-in one. The account number stays
    // required: a setting of 'N' for it still gives 'Y', while for bank_name the same 'N' makes
    // the column optional.
    return {
      ...column,
      end_user_column_name: setting.end_user_column_name || column.end_user_column_name,
      required_flag: name === 'account_number' ? 'Y' : setting.required_flag,
    };
  });
}

export function readColumns(params: BankAccountParams, company: Maybe<CompanyInterface>): ColumnDefinition[] {
  // Three reasons fix a column: the whole screen is read-only, it is the number of an own account
  // that is already stored, or it belongs to the sub-branch while that is picked from the list. In
  // the last case typing could make it disagree with the chosen sub-branch.
  const isFixed = (name: string) =>
    params.EditDisableFlag ||
    (name === 'account_number' && params.edit_type === 'me_account' && !isNewAccount(params)) ||
    (OF_SUB_BRANCH.includes(name) && company?.enable_bank_and_branch_select === 'Y');
  return withSettings(builtInColumns(company), asRecords(params.customized_account_columns)).map((column) => ({
    ...column,
    read_only: isFixed(column.application_column_name) ? 'Y' : 'N',
  }));
}

export function cellKindOf({ read_only, application_column_name }: ColumnDefinition): ColumnCellKind {
  // Comes before the test for pickers, so a fixed column that is normally picked opens nothing.
  if (isYes(read_only)) return 'view_only';
  return PICKED.includes(application_column_name) ? 'picker' : 'text_input';
}

/**
 * Looks only at the columns that are shown. A column hidden by the settings is not in the list and
 * so can't block saving.
 */
export function isComplete(account: BankAccountRecord, columns: readonly ColumnDefinition[]): boolean {
  return columns.every(({ required_flag, application_column_name }) => {
    const value = memberOf(account, application_column_name);
    return !isYes(required_flag) || (isPresent(value) && value !== '');
  });
}

/**
 * Turns stored codes into what the user reads. Currencies show as their codes, so ['EUR', 'USD']
 * gives 'EUR,USD'. A country that isn't in the list, or a list that hasn't arrived, gives the
 * empty text.
 */
export function displayOf(name: string, value: unknown, texts: DisplayTexts, countries: readonly Country[]): string {
  switch (name) {
    case 'currency_code':
      return asList(value).join(',');
    case 'payment_type':
      return joinTexts(
        asList(value).map((code) => texts[getDisplayKey(PAYMENT_TYPES, code)]),
        ',',
      );
    case 'account_type':
      return (value ? findText(`claim.exp_account_type.${asText(value)}`) : '') ?? '';
    case 'country':
      return countries.find(({ nationality_code }) => nationality_code === value)?.nationality_name ?? '';
    default:
      return asText(value);
  }
}
