/** The company-wide settings of the user picker. */
import type { Maybe } from '@contract/base';
import type { GlobalColumnAdvanceConfig, GlobalColumnContext, GlobalColumnSetting } from '@contract/columns';
import type { ValueOf } from '../enums';
import { asList, isYes } from '../json';

/**
 * The values are the keys under which `userSetting` looks up a setting, so they have to match the
 * contexts in the company's config.
 */
export const GlobalColumnTypeEnum = { EditClaim: 'edit_claim', AddApproval: 'add_approval' } as const;
export type GlobalColumnTypeEnum = ValueOf<typeof GlobalColumnTypeEnum>;

type Config = Maybe<GlobalColumnAdvanceConfig>;

/**
 * Columns of type 'user' and 'users' share the one entry 'user'. For another type, or where a
 * level of the config is absent, the result is undefined.
 */
function userSetting(config: Config, type: string, context: GlobalColumnContext): GlobalColumnSetting | undefined {
  return type === 'user' || type === 'users' ? config?.hash?.['user']?.[context] : undefined;
}

export function getAdvanceSearchEnabled(config: Config, type: string, context: GlobalColumnContext): boolean {
  // Adding an approver has the advanced search whatever the config says; elsewhere the company's
  // flag decides.
  return (
    context === GlobalColumnTypeEnum.AddApproval || isYes(userSetting(config, type, context)?.enable_advanced_search)
  );
}

export function getColumnLimitations(config: Config, type: string, context: GlobalColumnContext): unknown[] {
  return context === GlobalColumnTypeEnum.EditClaim ? [] : asList(userSetting(config, type, context)?.limitation);
}
