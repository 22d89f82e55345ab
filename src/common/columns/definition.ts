/** What a column's definition says about it. */
import type { Maybe } from '@contract/base';
import type { AdvancedConfigEntry, ColumnDefinition, ColumnScope, ColumnSet } from '@contract/columns';
import type { ClaimHeader } from '@contract/claim';
import { asRecords, isPresent, isYes } from '../json';

type AnyColumn = Maybe<Partial<ColumnDefinition>>;

/** The columns of a set in display order. */
export function listColumns(set: Maybe<Partial<ColumnSet>>): ColumnDefinition[] {
  return (set?.list ?? []).map((name) => set?.hash?.[name]).filter(isPresent);
}

export function isColumnEnabled(column: AnyColumn): boolean {
  return isYes(column?.enabled_flag);
}

/** Enabled and not hidden. */
export function isColumnShown(column: AnyColumn): boolean {
  return isColumnEnabled(column) && !isYes(column?.hidden_flag);
}

/** Whether the owner may change the column. */
export function isColumnChangable(column: Partial<ColumnDefinition>): boolean {
  return column.application_column_name !== 'document_num' && !isYes(column.read_only) && !column.formula;
}

/**
 * Whether an approver may change the column; the engine's column transformer has applied `modify_enabled`.
 * @public @alias
 */
export const isColumnModifiable = isColumnChangable;

export function isColumnRevisionChangable(column: Partial<ColumnDefinition>): boolean {
  return isYes(column.revision_flag) && isColumnChangable(column);
}

/** The entries of an `advanced_config`; a broken one counts as absent. */
function getFormattedAdvancedConfig(config: unknown): AdvancedConfigEntry[] {
  return asRecords<AdvancedConfigEntry>(config);
}

export function getAdvanceConfigValue(property: string, column: AnyColumn): unknown {
  return getFormattedAdvancedConfig(column?.advanced_config).find((entry) => entry.property === property)?.value;
}

/** The scope in which a column's values are searched when it brings none of its own. */
export function generateColumnDefaultScope(type: string, column: AnyColumn, claim: Maybe<ClaimHeader>): ColumnScope {
  const scope: ColumnScope = { enabled_flag: 'Y' };
  if (type !== 'external_person') return scope;

  const personType = getAdvanceConfigValue('external_person_type', column);
  if (isPresent(personType)) scope.type_id = personType;
  if (typeof claim?.charge_user === 'number') scope.charge_user = claim.charge_user;
  return scope;
}
