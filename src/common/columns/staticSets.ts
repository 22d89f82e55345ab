/** Forms that the client builds itself. Every call makes a new set, labelled in the current language. */
import type { Flag, Maybe } from '@contract/base';
import type { ColumnDefinition, ColumnHash, ProjectColumnOverride } from '@contract/columns';
import { findText } from '@/i18n';
import { asRecords } from '../json';
import { isColumnShown } from './definition';

/** A column's name, its type ("text" when left out) and the end of its label key (its name when left out). */
type Row = string | [name: string, type: string, labelName?: string];

/**
 * Turns rows into column definitions, numbered from 0 within this call. The shared members are
 * spread last, so they win over the defaults set here. A label that the text tables lack becomes
 * an empty string.
 */
function buildColumns(
  labelPrefix: string,
  rows: readonly Row[],
  shared?: Partial<ColumnDefinition>,
): ColumnDefinition[] {
  return rows.map((row, index) => {
    // A bare string is a text column labelled by its own name. The row 'enter_identity_meaning'
    // has a third member, so under the prefix 'RedConfirmDetail' its label comes from
    // 'RedConfirmDetail.enter_identity'.
    const [name, type, labelName = name] = typeof row === 'string' ? [row, 'text'] : row;
    return {
      application_column_name: name,
      end_user_column_name: findText(`${labelPrefix}.${labelName}`) ?? '',
      column_type: type,
      column_seq_num: index,
      enabled_flag: 'Y',
      ...shared,
    };
  });
}

const TRANSACTION_ROWS: Row[] = [
  'acct_num',
  'bill_date',
  ['bank_name', 'transaction_bank'],
  'card_number',
  'holder_name_cn',
  'holder_name_en',
  'transaction_date',
  ['transaction_amount', 'amount'],
  ['transaction_currency', 'currency'],
  'pos_date',
  ['pos_amount', 'amount'],
  ['pos_currency', 'currency'],
  'merchant_name',
  'merchant_code',
  'merchant_country_code',
];

const TRANSACTION_BOUND_TO_DOCUMENT = 1;

export function getTransactionFlowColumnArray(transaction?: Maybe<{ status?: unknown }>): ColumnDefinition[] {
  // Compared strictly: the number 1 counts as bound, the string '1' does not, and neither does a
  // missing transaction.
  const isBound = transaction?.status === TRANSACTION_BOUND_TO_DOCUMENT;
  // The two groups take their labels from different tables, so they are built apart and both start
  // counting at 0. For a bound transaction 'document_num' ends up as 0 and 'acct_num' as 1.
  return inOrder(
    buildColumns('Option.headerColumns', isBound ? ['document_num'] : []),
    buildColumns('CustomColumn', TRANSACTION_ROWS),
  );
}

/**
 * Joins the groups and numbers the result afresh, replacing the numbers the groups came with. The
 * columns are copied, so the arguments stay as they were.
 */
function inOrder(...groups: ColumnDefinition[][]): ColumnDefinition[] {
  return groups.flat().map((column, index) => ({ ...column, column_seq_num: index }));
}

const ID_CARD_ROWS = [
  'name',
  'sex',
  'ethnicity',
  'date_of_birth',
  'residential_address',
  'citizen_id_number',
  'authority',
  'period_of_validity',
];

const BUSINESS_LICENSE_ROWS = [
  'certificate_number',
  'social_credit_code',
  'company_name',
  'category',
  'legal_person',
  'registered_capital',
  'date_of_establishment',
  'business_term',
  'address',
  'business_scope',
  'registration_authority',
  'registration_date',
];

/**
 * The attachments column comes first whatever the kind. A kind that is null or matches neither
 * comparison gets that column alone. It is written without a sequence number, which inOrder
 * supplies.
 */
export function generateCredentialDisplayColumns(kind: Maybe<string>): ColumnDefinition[] {
  return inOrder(
    [
      {
        application_column_name: 'attachments',
        end_user_column_name: '',
        column_type: 'attachments',
        enabled_flag: 'Y',
      },
    ],
    kind === 'user_id_card' ? buildColumns('CredentialDetail.idCard', ID_CARD_ROWS) : [],
    kind === 'business_license' ? buildColumns('CredentialDetail.business_license', BUSINESS_LICENSE_ROWS) : [],
  );
}

/** What the host's text recognition calls the credential kind. */
export function getCredentialOCRType(kind: string): string {
  return kind === 'user_id_card' ? 'ID_card_front' : kind;
}

const RED_CONFIRMATION_ROWS: Row[] = [
  'red_letter_confirmation_number',
  ['enter_identity_meaning', 'text', 'enter_identity'],
  ['enter_date', 'datetime'],
  ['valid_flag', 'valid_flag'],
  'seller_tax_code',
  'seller_name',
  'buyer_tax_code',
  ['blue_invoice_type', 'invoice_type'],
  'blue_invoice_num',
  'blue_invoice_code',
  ['blue_invoice_date', 'datetime'],
  ['blue_invoice_amount', 'amount'],
  ['blue_invoice_tax_amount', 'amount'],
  ['reason', 'issue_red_invoice_reason'],
  ['red_offset_amount', 'amount'],
  ['red_offset_tax_amount', 'amount'],
  'status_meaning',
  ['confirm_date', 'datetime'],
  'red_invoice_num',
];

export function getRedConfirmDetailColumnArray(): ColumnDefinition[] {
  return buildColumns('RedConfirmDetail', RED_CONFIRMATION_ROWS, { read_only: 'Y' });
}

const GOODS_TRANSPORT_ROWS: Row[] = [
  ['trans_type', 'dic:goods_transport_trans_type'],
  'trans_no',
  'start_addr',
  'end_addr',
  'goods_nm',
];

export function generateGoodsTransportColumns(readOnly = false): ColumnDefinition[] {
  // Written out as 'N' when editable, whereas the project columns below get the flag only when
  // they are read-only.
  const read_only: Flag = readOnly ? 'Y' : 'N';
  return buildColumns('GoodsTransport.Column', GOODS_TRANSPORT_ROWS, {
    source: 'goods_transport_detail',
    required_flag: 'Y',
    read_only,
  });
}

const PROJECT_ROWS: Row[] = [
  'project_code',
  ['parent_id', 'project'],
  'project_name',
  ['owner_id', 'user'],
  ['status', 'project_status'],
  ['branches', 'branches'],
  ['department_id', 'department'],
  ['description', 'textarea'],
  ['enabled_flag', 'checkbox'],
];

const REQUIRED_PROJECT_COLUMNS = ['project_code', 'project_name'];

/** The company's own columns stand before the closing "enabled" checkbox. */
function allProjectColumns(customColumns: readonly ColumnDefinition[]): ColumnDefinition[] {
  // Relies on the 'enabled_flag' row being the last of PROJECT_ROWS: the slices below split the
  // set at that point, so a row added after it would become the closing column instead.
  const standard = buildColumns('Project.DefaultColumn', PROJECT_ROWS).map((column): ColumnDefinition =>
    REQUIRED_PROJECT_COLUMNS.includes(column.application_column_name) ? { ...column, required_flag: 'Y' } : column,
  );
  // Nothing is renumbered here: the standard columns keep 0 to 8 and the company's columns
  // whatever number they had. The order is that of the array.
  return [...standard.slice(0, -1), ...customColumns.map(withNamedList), ...standard.slice(-1)];
}

/**
 * Moves the list's name into the type: 'lov' with the lov_name 'Region' becomes 'lov:Region'. The
 * new scope replaces any scope the column had. A column of another type, or without a list name,
 * is returned as the same object.
 */
function withNamedList(column: ColumnDefinition): ColumnDefinition {
  const { column_type, lov_name } = column;
  if (column_type !== 'lov' || typeof lov_name !== 'string') return column;
  return { ...column, column_type: `lov:${lov_name}`, scope: { enabled_flag: 'Y', lov_name } };
}

/** The columns of a project document, renamed and thinned out as its `project_json` column says. */
export function generateProjectTypeStaticColumnArray(
  headerColumns: Maybe<ColumnHash>,
  customColumns: Maybe<readonly ColumnDefinition[]>,
  readOnly = false,
): ColumnDefinition[] {
  // A header without a 'project_json' column, or one without overrides in its scope, simply leaves
  // the columns as they are.
  const overrides = asRecords<ProjectColumnOverride>(
    headerColumns?.['project_json']?.scope?.customized_project_columns?.value,
  );
  return allProjectColumns(customColumns ?? []).flatMap((column): ColumnDefinition[] => {
    // The company's columns are already merged in at this point, so an override can name one of
    // them as well. If several overrides share a name, the first one applies.
    const override = overrides.find((entry) => entry.application_column_name === column.application_column_name);
    // The column's own state is checked besides the override, so an override can take a column
    // away but cannot bring back one that isColumnShown rejects.
    if (override?.hidden_flag === 'Y' || override?.enabled_flag === 'N' || !isColumnShown(column)) return [];
    // Uses || and not ??, so an override with an empty label keeps the column's own label.
    const label = override?.end_user_column_name || column.end_user_column_name;
    // When readOnly is false the member is left out, so a company column that is read-only by
    // itself stays so.
    return [{ ...column, source: 'project_json', end_user_column_name: label, ...(readOnly && { read_only: 'Y' }) }];
  });
}
