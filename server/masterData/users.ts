/*
 * Turns the company's people into user records, both for the catalogue and for the person signed
 * in. The lists in `users` are built once per language from the fixed data, while `signedInUser`
 * starts from the same presentation and adds what the current state holds: personal details,
 * consent and settings.
 */
import type { SignedInUser } from '@contract/people';
import { COMPANY_CURRENCY, COMPANY_ID, companyName, departments, lineOfDepartments } from '../company/organisation';
import type { Person } from '../company/people';
import { employeeNumber, findPerson, people, RESIGNATION_DATE } from '../company/people';
import { deliverySetup } from '../company/settings';
import type { Caller } from '../http/call';
import { notFound } from '../http/refusal';
import type { Language } from '../language';
import { loginOf } from '../me/login';
import { ownRecordOf } from '../me/profile';
import { flag } from '../values';

function presentUser(person: Person, language: Language) {
  const { user_id, user_name, full_name, department_id, position_id, resigned } = person;
  // The branch is the last entry in the line of departments, so it follows from the department and
  // is not stored with the person.
  return {
    user_id,
    user_name,
    full_name,
    employee_number: employeeNumber(user_id),
    email_address: person.withoutEmail ? undefined : `${user_name}@harbour-light.example`,
    mobile: `1380000${user_id}`,
    department_id,
    department_name: departments[language].find((known) => known.department_id === department_id)?.department_name,
    branch_id: lineOfDepartments(department_id).at(-1),
    position_id,
    enabled: flag(!resigned),
    resignation_date: resigned ? RESIGNATION_DATE : undefined,
  };
}

export const users = {
  en: people.en.map((person) => presentUser(person, 'en')),
  zh: people.zh.map((person) => presentUser(person, 'zh')),
};

export function signedInUser({ state, userId, agentId, language }: Caller): SignedInUser {
  const person = findPerson(userId, language);
  if (!person) throw notFound();
  const user = presentUser(person, language);
  // These come from the state and may have changed since the lists above were built.
  const { personal, bank_accounts, user_cards } = ownRecordOf({ state, language }, userId);
  // Order matters: personal details override the presented user. Bank accounts and cards are left
  // out altogether when an agent acts for this person. `branch_company_id` is taken from `user`,
  // so personal details don't affect it.
  return {
    ...user,
    ...personal,
    ...(agentId === undefined && { bank_accounts, user_cards }),
    agent_id: agentId,
    branch_company_id: user.branch_id,
    licence_agree_date: loginOf({ state, userId }).consentDate,
    company: {
      company_id: COMPANY_ID,
      company_name: companyName[language],
      company_currency: COMPANY_CURRENCY,
      rate_method: 'F',
      company_flag: state.settings.companyFlags,
      order_flag: JSON.stringify({ assistant: state.settings.voiceAssistant ? 'Y' : 'N' }),
      delivery_setup: deliverySetup,
      company_setup: { invoice_attachment: 'N' },
      invoice_setup: { invoice_scan: 'Y', invoice_ocr: 'Y' },
      language_list: ['zh_CN', 'en_US'],
      reject_note_flag: 'Y',
    },
  };
}
