/** A fee goes to somebody from outside, whose person and account are entered with the document. */
import type { Say } from '../language';
import { GUEST_SCOPE } from './accounting';
import { advanced, column, hidden, required } from './columns';

/**
 * Returns a list, which the guest fee spreads into its header after the total and the owner's
 * columns.
 */
export const guestColumns = (say: Say) => [
  column('guest', 'external_person', say('Guest', '来宾'), { scope: GUEST_SCOPE }),
  column(
    'guest_account',
    'customized_account',
    say('Guest Account', '来宾账户'),
    advanced({ customized_account_auto_recognition: 'Y' }),
  ),
];

/**
 * The account's own fields are whole columns nested in a property of this one. Only the payee is
 * shown and required; the other three are hidden, so their bare names serve as labels.
 */
export const guestLineAccount = (say: Say) =>
  column(
    'other_account',
    'customized_account',
    say('Other Account', '其他账户'),
    advanced({
      customized_account_columns: [
        column('account_name', 'text', say('Payee', '收款人'), required),
        ...['bank_card_photo', 'bank_swift_id', 'bank_address'].map((name) => column(name, 'text', name, hidden)),
      ],
    }),
  );
