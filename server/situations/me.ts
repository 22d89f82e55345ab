/*
 * Sets up situations around a person's own settings, login and paper deliveries. Three of them
 * only switch values in the shared state's settings, and the first also changes Alice's login. The
 * last one submits claims as Alice and attaches a delivery to each, for Carol to work through. An
 * arrange function returns nothing; its effect is what it leaves in the state.
 */
import type { DeliveryStatus } from '@contract/claim';
import { loginOf } from '../me/login';
import { daysAgo } from '../values';
import type { Situations } from './situation';
import { as, line, submitted } from './stage';

/**
 * The order matters: position decides the delivery number, so D1003 is the received paper of
 * 128.4.
 */
const PAPER: [DeliveryStatus, amount: number][] = [
  ['pending', 860],
  ['delivered', 236.5],
  ['received', 128.4],
  ['rejected', 75],
];

export const meSituations: Situations = {
  firstStart: {
    description: 'Alice has yet to consent to the privacy policy; then her password and a notice want attention',
    user: 'alice',
    arrange(state) {
      state.settings.companyFlags['privacy_check'] = 'Y';
      // A negative count lies ahead: the reminder was due two days ago, and the password expires
      // in five days.
      state.settings.password = { remindOn: daysAgo(2), expiredOn: daysAgo(-5) };
      state.settings.notice = true;
      state.settings.assistant = 'service';
      state.settings.companyFlags['disable_one_login'] = 'N';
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
    description: 'All Applications → Paper Receiving: enter D1001 to D1004, a paper in each state',
    user: 'carol',
    arrange(state) {
      // Numbers are 'D100' plus the index and one, giving D1001 to D1004. A tenth entry would
      // become D10010.
      for (const [index, [delivery_status, amount]] of PAPER.entries()) {
        const { content } = submitted(as(state, 'alice'), 'Office supplies', [line('office', amount)]);
        content.deliveries = [{ delivery_num: `D100${index + 1}`, delivery_status, creation_date: daysAgo(1) }];
      }
    },
  },
};
