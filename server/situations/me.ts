import type { DeliveryStatus } from '@contract/claim';
import { loginOf } from '../me/login';
import type { State } from '../state';
import { daysAgo } from '../values';
import type { Situations } from './situation';
import { as, line, submitted } from './stage';

function sendPaper(state: State): void {
  const statuses: DeliveryStatus[] = ['pending', 'delivered', 'received', 'rejected'];
  const documents = [...state.documents.values()].filter(
    ({ status }) => status === 'submitted' || status === 'approved',
  );
  for (const [index, delivery_status] of statuses.entries()) {
    const { content } = documents.at(-1 - index) ?? {};
    if (content)
      content.deliveries = [{ delivery_num: `D100${index + 1}`, delivery_status, creation_date: daysAgo(1) }];
  }
}

export const meSituations: Situations = {
  firstStart: {
    description: 'Alice has yet to consent to the privacy policy; then her password and a notice want attention',
    user: 'alice',
    arrange(state) {
      state.settings.companyFlags['privacy_check'] = 'Y';
      state.settings.password = { remindOn: daysAgo(2), expiredOn: daysAgo(-5) };
      state.settings.notice = true;
      loginOf(as(state, 'alice')).consentDate = null;
    },
  },
  bulletins: {
    description: 'The company has published several bulletins',
    user: 'alice',
    arrange({ settings }) {
      settings.manyBulletins = true;
    },
  },
  profileLocked: {
    description: 'People may change only their picture, bank accounts and certificates',
    user: 'alice',
    arrange({ settings }) {
      settings.companyInterface['disable_employee_personal_info_edit_except_bank'] = 'Y';
    },
  },
  paperDeliveries: {
    description: 'The paper documents D1001 to D1004 lie on the desk of finance, one in each state',
    user: 'carol',
    arrange(state) {
      for (const amount of [75, 128.4, 236.5, 860]) {
        submitted(as(state, 'alice'), 'Office supplies', [line('office', amount)]);
      }
      sendPaper(state);
    },
  },
};
