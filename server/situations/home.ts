/*
 * Offers the plainest starting points: an ordinary day, an empty state, and states that differ
 * only in settings. The settings cases write to the state's settings and create no documents, so
 * what they show comes from the company or the password rather than from claims. The situation
 * named base is also the one used when no name is asked for.
 */
import { daysAgo } from '../values';
import { ordinaryDay } from './ordinaryDay';
import type { Situations } from './situation';

export const homeSituations: Situations = {
  base: {
    title: 'An ordinary day',
    description: 'Documents in every state, a few receipts, a trip ahead, the assistant',
    user: 'alice',
    arrange: ordinaryDay,
  },
  empty: {
    description: 'Nobody has any documents or receipts',
    user: 'alice',
    // Adds nothing, so the state stays just as its constructor made it.
    arrange() {},
  },
  notice: {
    description: 'The company has put up a notice',
    user: 'alice',
    arrange({ settings }) {
      settings.notice = true;
    },
  },
  assistantAndWatermark: {
    description: 'The assistant floats above every screen, and a watermark names the user',
    user: 'alice',
    arrange({ settings }) {
      settings.companyFlags['disable_one_login'] = 'N';
      settings.voiceAssistant = true;
      settings.companyInterface['watermark_config'] = {
        enabled_flag: 'Y',
        content_fields: ['employee_name', 'mobile_last_four', 'timestamp'],
        gap: 100,
      };
    },
  },
  passwordExpiresSoon: {
    description: 'The password expires in five days, and the company has put up a notice',
    user: 'alice',
    arrange({ settings }) {
      // Today lies between the two dates: the reminder began two days ago and the expiry is five
      // days ahead.
      settings.password = { remindOn: daysAgo(2), expiredOn: daysAgo(-5) };
      settings.notice = true;
    },
  },
  passwordExpired: {
    description: 'The password expired yesterday',
    user: 'alice',
    arrange({ settings }) {
      // Both dates are past here, so the time for reminding is over.
      settings.password = { remindOn: daysAgo(8), expiredOn: daysAgo(1) };
    },
  },
};
