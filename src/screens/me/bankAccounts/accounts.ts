/** How accounts are shown on cards, and which of the user's is the default. */
import type { BankAccountRecord } from '@contract/api/accounts';
import { joinTexts } from '@/common/format';
import { asList, asText, isYes } from '@/common/json';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';
import { cardStatus, isDefault, withDefaultAt, withEntry } from '../form/cards';

type Accounts = readonly BankAccountRecord[];

const NAME_LENGTH = 6;

export const isEnabled = ({ enabled_flag }: BankAccountRecord) => isYes(enabled_flag);

export function accountCard(account: BankAccountRecord, number: string, preface = ''): ClaimHeaderContainerProps {
  const letters = [...asText(account.account_name)];
  const name = letters.slice(0, NAME_LENGTH).join('') + (letters.length > NAME_LENGTH ? '...' : '');
  const use = t(isEnabled(account) ? 'button.status.enabled' : 'button.status.disabled');
  return {
    title: `${name} ${number}`,
    statusInfo: cardStatus(joinTexts([isDefault(account) && t('button.status.default'), use], '/')),
    formulaDescription: { description: preface + joinTexts([account.bank_name, account.bank_branch], ' ') },
  };
}

export function ownAccountCard(account: BankAccountRecord): ClaimHeaderContainerProps {
  const currencies = asList(account.currency_code).join(', ');
  const masked = '*'.repeat(11) + asText(account.account_number).slice(-4);
  return accountCard(account, masked, currencies && `${currencies}  \n\n`);
}

const placeOf = (list: Accounts, { account_id }: BankAccountRecord) =>
  list.findIndex((held) => held.account_id === account_id);

/** An account that was switched off comes into use again by this. */
export function withDefault(list: Accounts, chosen: BankAccountRecord): BankAccountRecord[] {
  const index = placeOf(list, chosen);
  if (index < 0) return [...list];
  return withDefaultAt(list, index).map((held) => (isDefault(held) ? { ...held, enabled_flag: 'Y' } : held));
}

/** `shown` is the account as the user saw it: the list may have been read again since. */
export function withSwitched(list: Accounts, shown: BankAccountRecord): BankAccountRecord[] {
  const change: BankAccountRecord = isEnabled(shown) ? { enabled_flag: 'N', primary_flag: 'N' } : { enabled_flag: 'Y' };
  const index = placeOf(list, shown);
  const switched = list.map((held, place) => (place === index ? { ...held, ...change } : held));
  const heir = switched.some(isDefault) ? undefined : switched.find(isEnabled);
  return switched.map((held) => (held === heir ? { ...held, primary_flag: 'Y' } : held));
}

/** The list with this account, and one default among those in use. */
export function withAccount(list: Accounts, edited: BankAccountRecord): BankAccountRecord[] {
  const all = withEntry(list, edited, 'account_id');
  const standing = all.findIndex((held) => isEnabled(held) && isDefault(held));
  return withDefaultAt(all, standing < 0 ? all.findIndex(isEnabled) : standing);
}
