/*
 * Turns a picker's answer into the fields to change on the account. The caller hands the result to
 * the form as a partial change, so a field left out keeps its value while null empties it.
 */
import type { BankAccountRecord } from '@contract/api/accounts';
import { asList, asText } from '@/common/json';
import type { HandBack } from '@/services/navigation';
import { PAYMENT_TYPES } from './readColumns';

type Answer = HandBack<'BankAccountDetail'>;

/**
 * All four fields are set even without a branch, so clearing it leaves no city or code behind.
 */
function placeOf(branch: Answer['selected_sub_branch']): BankAccountRecord {
  const { bank_branch = null, city = null, state = null, bank_code = null } = branch ?? {};
  return { bank_branch, city, state, bank_code };
}

/** What a picker's answer changes. With `branchBelongsToBank`, another bank takes the sub-branch away. */
export function changesOf(answer: Answer, branchBelongsToBank: boolean): BankAccountRecord {
  if (answer.selectBankBranchFlag) return placeOf(answer.selected_sub_branch);
  if (answer.selectBankFlag)
    return { bank_name: answer.selected_bank_name ?? null, ...(branchBelongsToBank && placeOf(null)) };
  const codes = asList(answer.selected).map(asText);
  if (answer.type === 'currency') return { currency_code: codes };
  if (answer.type === PAYMENT_TYPES) return { payment_type: codes };
  // An account has one account type, hence the first code. An answer of another type changes
  // nothing.
  return answer.type === 'exp_account_type' ? { account_type: codes[0] } : {};
}
