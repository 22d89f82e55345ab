import { bilingual } from '../language';
import { COMPANY_TAX_NUMBER, companyName, DEPARTMENT } from './organisation';

/** What goes onto an invoice to each branch, by its department id. */
export const invoicingFacts = bilingual((say, language): Record<string, object> => ({
  [DEPARTMENT.shanghai]: {
    company_name: companyName[language],
    tax_number: COMPANY_TAX_NUMBER,
    tax_address: say('88 Harbour Road, Shanghai', '上海市港湾路 88 号'),
    phone: '021-5550 0100',
    bank_name: say('Harbour Bank, Bund Branch', '港湾银行外滩支行'),
    account_number: '999000000201',
    accounts: [
      {
        account_id: 1,
        bank_branch: say('Harbour Bank, Pudong Branch', '港湾银行浦东支行'),
        account_number: '999000000211',
      },
    ],
  },
  [DEPARTMENT.beijing]: {
    company_name: companyName[language] + say(', Beijing Branch', '北京分公司'),
    tax_number: '91110000DEMO00002X',
    tax_address: say('5 Garden Street, Beijing', '北京市花园街 5 号'),
    phone: '010-5550 0200',
    bank_name: say('Harbour Bank, Beijing Branch', '港湾银行北京分行'),
    account_number: '999000000207',
  },
}));
