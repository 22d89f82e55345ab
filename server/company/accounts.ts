/** Bank accounts. Lists show no more of a number than its last digits. */
import { bilingual } from '../language';
import { customers, externalPersons, suppliers } from './accounting';
import { departments } from './organisation';

const ACCOUNT_IDS = 10_000;

/** The id of the account of a person, a supplier, a customer or a branch; each has one. */
export const accountOf = (holderId: number) => ACCOUNT_IDS + holderId;

export const accounts = bilingual((say, language) => {
  const account = (holderId: number, account_name: string) => ({
    account_id: accountOf(holderId),
    account_name,
    account_number: `**** ${`${holderId}`.padStart(4, '0')}`,
    description: say('Harbour Bank', '港湾银行'),
    enabled_flag: 'Y',
  });
  return {
    supplier_account: suppliers[language].map(({ supplier_id, supplier_name }) => ({
      ...account(supplier_id, supplier_name),
      supplier_id,
    })),
    customer_account: customers[language].map(({ customer_id, customer_name }) => ({
      ...account(customer_id, customer_name),
      customer_id,
    })),
    external_person_account: externalPersons[language].map(({ id, full_name }) => ({
      ...account(id, full_name),
      id: accountOf(id),
    })),
    delivery_branch_account: departments[language]
      .filter(({ type }) => type === 'B')
      .map(({ department_id, department_name }) => account(department_id, department_name)),
  };
});
