/*
 * Opens the right picker for a pressed column and writes its answer into the account form. Bank
 * and sub-branch have screens of their own, the country is chosen from a list in the store, and
 * the rest use the general list picker. Answers from the pushed screens arrive through one
 * hand-back handler, which also remembers the chosen ids for the next opening.
 */
import { useRef } from 'react';
import type { BankAccountRecord } from '@contract/api/accounts';
import type { Maybe } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import { asList } from '@/common/json';
import { pickItem } from '@/components/columns/openColumnEditor';
import type { RecordForm } from '@/components/columns/useRecordForm';
import { fetchCountryConfig } from '@/services/api/accounts';
import { showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { useHandBack } from '@/services/navigation';
import { loadMissing } from '@/services/setup/loadMissing';
import { store } from '@/store';
import { updateCountryConfigAction } from '@/store/actions';
import { pickFromList } from '../../form/editing';
import { changesOf } from './readAnswer';

/**
 * A function, so that each call reads the store anew. The country picker depends on this: it reads
 * again after loading.
 */
const storedCountries = () => store.getState().baseDataReducer.country_config;

export const loadCountries = () =>
  loadMissing([[storedCountries(), () => fetchCountryConfig().then(updateCountryConfigAction)]]);

async function pickCountry(form: RecordForm<BankAccountRecord>, column: ColumnDefinition): Promise<void> {
  if (storedCountries().length === 0) await withBusy(loadCountries);
  const items = storedCountries().map(({ nationality_name: title = '', nationality_code: value }) => ({
    title,
    value,
  }));
  // With no countries, even after trying to load them, no empty picker is opened.
  if (items.length > 0) pickItem(form, column, items, { ModalFlag: true });
}

/** Takes the pickers' answers into the form. Gives what a press on a picker row does. */
export function useAccountPickers(form: RecordForm<BankAccountRecord>) {
  // The account keeps names only; these ids merely tick a row.
  const picked = useRef<{ bankId?: Maybe<number>; bankBranchId?: Maybe<number> }>({});

  useHandBack<'BankAccountDetail'>((answer) => {
    // Replaces the whole object, so the id of a sub-branch of the former bank goes too. Clearing
    // the bank hands back null, which leaves no bank ticked by id.
    if (answer.selectBankFlag) picked.current = { bankId: answer.selected_bank_hq_id };
    if (answer.selectBankBranchFlag) picked.current.bankBranchId = answer.selected_sub_branch?.bank_id;
    // Read when the answer arrives, so the rule follows the profile of that moment.
    const company = store.getState().baseDataReducer.profile.company_interface;
    form.change(changesOf(answer, company?.enable_bank_and_branch_select === 'Y'));
  });

  return (column: ColumnDefinition) => {
    const { navigator } = form;
    const { bank_name, bank_branch, account_type } = form.finish();
    const { bankId = null, bankBranchId = null } = picked.current;
    // The column's type travels to the picker and comes back as the answer's type, which changesOf
    // compares. A new type in the columns needs a branch there as well, or its answer is dropped.
    const pick = (selected: string[], MultiFlag: boolean) =>
      pickFromList(navigator, 'BankAccountDetail', column, { type: column.column_type, selected, MultiFlag });

    switch (column.application_column_name) {
      case 'bank_name':
        return navigator.push('BankPicker', { selected_bank_hq_id: bankId, selected_bank_name: bank_name });
      case 'bank_branch':
        return navigator.push('SubBranchPicker', {
          bank_name: bank_name ?? '',
          selected_sub_branch_name: bank_branch,
          selected_sub_branch_id: bankBranchId,
        });
      case 'country':
        // The press handler doesn't wait for this promise, so its failures are passed on to be
        // shown here.
        return showFailureOf(pickCountry(form, column));
      case 'account_type':
        return pick(account_type ? [account_type] : [], false);
      default:
        // Currency and payment type hold lists of codes, so several may be chosen.
        return pick(asList(form.valueOf(column)), true);
    }
  };
}
