/** What the user picker asks the server: its filter conditions, within the opener's scope. */
import type { UnknownRecord } from '@contract/base';
import { asRecords, isNonEmptyText } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { ConditionTypeEnum, type FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import { t } from '@/i18n';
import { evaluateFormula } from '@/services/engine';
import type { UserPickerParams } from '@/services/navigation/params/picker';
import { store } from '@/store';

export const DEPARTMENT_CONDITION = 'department_ids';

/**
 * Without FilterEnabled there is only the text search. ApproveFlag offers positions, matched by
 * Equal, in place of departments, matched by In.
 */
export function readFilterColumns({ FilterEnabled, ApproveFlag }: UserPickerParams): FilterColumn[] {
  const { Like, Equal, In } = ConditionTypeEnum;
  const search = { code: 'search_text', name: '', type: 'text', condition_type: Like, enabled_flag: 'Y' };
  const selection = ApproveFlag
    ? { code: 'position_id', name: t('Filter.Position'), type: 'position', condition_type: Equal }
    : { code: DEPARTMENT_CONDITION, name: t('Filter.Department'), type: 'department', condition_type: In };
  return FilterEnabled ? [search, { ...selection, list: [], hash: {}, enabled_flag: 'Y' }] : [search];
}

/** The opener's scope over the results of its limitations. A formula that fails limits nothing. */
export async function readUserScope({ Limitations, scope }: UserPickerParams): Promise<UnknownRecord> {
  // Read from the store once per call, so all formulas are evaluated against the same claim.
  const claim = store.getState().claimHeaderReducer.claim_header;
  // The formulas run side by side, but the results keep the order of the limitations. If two have
  // the same key, the later one wins.
  const limits = await Promise.all(
    asRecords(Limitations).map(async ({ key, value }) => {
      // A limitation without a key or a formula adds nothing to the scope.
      if (!isNonEmptyText(key) || !isNonEmptyText(value)) return {};
      return evaluateFormula(value, claim).then((result) => ({ [key]: result }), ignoreFailure);
    }),
  );
  // Later sources win: a limitation giving company_id 3 and a scope giving company_id 5 end as 5.
  // The `enabled` default applies only if the opener has no scope, and isn't merged into one that
  // it has. Object.assign skips undefined, so a missing result does no harm.
  return Object.assign({}, ...limits, scope ?? { enabled: 'Y' });
}
