/** The columns that the engine adds to the company's, labelled from the caller's literals. */
import type { DocumentColumn, DocumentTypeDefinition } from '@contract/documentTypes';
import type { AdvanceKind, DocumentLiterals } from '@contract/engine';
import { completeColumn, withFallbacks } from './columns';

type Labels = DocumentLiterals[keyof DocumentLiterals];

/**
 * Read-only and visible unless `more` says otherwise, since it is spread last. Without a label,
 * the column's name is its heading.
 */
function own(name: string, type: string, label: string | undefined, more?: Partial<DocumentColumn>): DocumentColumn {
  return {
    application_column_name: name,
    column_type: type,
    end_user_column_name: label ?? name,
    enabled_flag: 'Y',
    hidden_flag: 'N',
    read_only: 'Y',
    ...more,
  };
}

const ownIn = (labels: Labels) => (name: string, type: string, more?: Partial<DocumentColumn>) =>
  own(name, type, labels?.[name], more);

/** The screens show a column of the engine only when it has a `row_id`, as the company's have. */
const SHOWN = { row_id: -1 };

/**
 * The order is the engine's leading columns, the company's, then the engine's trailing ones. Where
 * the company has configured a column of the same name, even a disabled one, the engine's is left
 * out.
 */
export function headerColumns(type: DocumentTypeDefinition, literals: DocumentLiterals): DocumentColumn[] {
  const column = ownIn(literals.headerColumns);
  const configured = (type.columns ?? []).map(completeColumn);
  const isConfigured = (name: string) => configured.some((entry) => entry.application_column_name === name);
  const leading = [
    column('document_num', 'text'),
    column('header_type_id', 'header_type'),
    column('submit_date', 'datetime'),
    column('first_submit_date', 'datetime', { hidden_flag: 'Y' }),
  ].filter((entry) => !isConfigured(entry.application_column_name));
  const trailing: DocumentColumn[] = [];
  if (type.blocks?.some((block) => block.name === 'time_line')) {
    trailing.push(column('day_number', 'decimal', SHOWN), column('hour_number', 'decimal', SHOWN));
  }
  // An empty list has length 0 and adds no column, just like a missing one.
  if (type.returning_types?.length) {
    trailing.push(column('_DE:total_cash_return', 'amount', { ...SHOWN, hidden_when: 'NOT &_DE:total_cash_return' }));
  }
  if (type.internal_type === 'request_invoice') {
    trailing.push(
      column('invoice_status', 'invoicing_status', { hidden_when: 'EMPTY(&invoice_status)' }),
      column('invoice_to_person_flag', 'checkbox'),
    );
  }
  return withFallbacks([...leading, ...configured], trailing);
}

/**
 * Goes into the formula text below, so hours follow from days.
 */
const HOURS_OF_A_WORKING_DAY = 8;

/**
 * Of these columns only `day_number` is open for entry. Its default of 1 gives 8 hours, and 2.5
 * days give 20.
 */
export function timeLineColumns(literals: DocumentLiterals): DocumentColumn[] {
  const column = ownIn(literals.timeLineColumns);
  return [
    column('line_date', 'text', SHOWN),
    column('day_number', 'decimal', { ...SHOWN, read_only: 'N', required_flag: 'Y', default_value: 1 }),
    column('hour_number', 'decimal', { ...SHOWN, formula: `&day_number * ${HOURS_OF_A_WORKING_DAY}` }),
  ];
}

/**
 * Names the label variant for lines that pay an advance back, in place of the advance kind itself.
 */
const REPAYMENT_OF: Record<AdvanceKind, string> = {
  petty_cash: 'petty_cash_return',
  supplier_advance: 'supplier_payment',
};

/** `typeIds` are the types that a line can be switched to. */
export function claimLineColumns(
  literals: DocumentLiterals,
  typeIds: readonly number[],
  advance?: AdvanceKind,
  repays = false,
): DocumentColumn[] {
  // Labels are looked up from the most specific key to the plain name. For a repaid `petty_cash`
  // advance, `type_id` is tried as `type_id;petty_cash_return;advance`, then as `type_id`, and if
  // neither has a label, `own` shows the name.
  const labels = literals.lineColumns;
  const qualifier = advance && `${repays ? REPAYMENT_OF[advance] : advance};advance`;
  const column = (name: string, type: string, more?: Partial<DocumentColumn>) =>
    own(name, type, labels?.[`${name};${qualifier}`] ?? labels?.[name], more);
  // Added only to lines that repay an advance. Each name also goes into its own `hidden_when`
  // formula, so a balance is hidden by its own emptiness, whatever the others hold.
  const balances = ['_DE:advanced_amount', '_DE:to_return_amount', '_DE:offset_amount', '_DE:cash_return'];
  return [
    column('type_id', 'line_type', { scope: { type_id: typeIds } }),
    // An expense is shared out over this column, also on a line that has no type yet.
    column('receipt_amount', 'amount', { hidden_flag: 'Y', read_only: 'N' }),
    ...(repays ? balances.map((name) => column(name, 'amount', { hidden_when: `EMPTY(&${name})` })) : []),
  ];
}
