/*
 * Fills a demo state for two situations on the money side of claims: advances that are still open,
 * and a supplier payment that is already approved. Each arrange works on the state it is given,
 * writes as alice, and leaves its documents either approved or as drafts. The advances have to be
 * approved before anything else, because the repayment needs the header and line ids that come
 * back with them.
 */
import { TYPE } from '../company/documentTypes';
import { times } from '../lists';
import { daysAgo } from '../values';
import type { Situations } from './situation';
import { approved, as, draft, line } from './stage';

const [PAPER_CRANE, RIVERSIDE] = [2001, 2002];
const DOLLAR_RATE = 7.2;

export const claimSideSituations: Situations = {
  openAdvances: {
    description: '23 open advances in two currencies, one of them partly repaid, and advances to two suppliers',
    user: 'alice',
    arrange(state) {
      const alice = as(state, 'alice');
      // A negative number of days lies ahead, so due(10) is ten days from now.
      const due = (days: number) => ({ due_date: daysAgo(-days) });
      // The claim carries 50 × 7.2 = 360, while the line itself is written with the 50 dollars.
      // That 50 stands in both places and has to change in both.
      const inDollars = { receipt_currency: 'USD', exchange_rate: DOLLAR_RATE, claim_amount: 50 * DOLLAR_RATE };
      const lines = [
        line('advance', 500.1, due(10)),
        line('advance', 200.2, due(11)),
        line('advance', 50, { ...due(12), ...inDollars }),
        ...times(20, (index) => line('advance', 20 + index, due(13 + index))),
      ];
      const { header_id, content } = approved(alice, 'Cash for the road show', lines, {
        header_type_id: TYPE.advanceRequest,
      });
      // Repays 100 of the 500.1 in the first advance. The link goes by position, so that advance
      // must stay first in the list.
      const repayment = line('advance', 100, {
        link_header_id: header_id,
        link_line_id: content.claim_line?.[0]?.line_id,
      });
      approved(alice, 'First stop of the road show', [line('meal', 100), repayment]);

      for (const [supplier_id, amount] of [
        [PAPER_CRANE, 300],
        [RIVERSIDE, 450],
      ] as const)
        approved(alice, 'Deposit', [line('advance', amount, due(30))], {
          header_type_id: TYPE.supplierAdvance,
          supplier_id,
        });
      draft(alice, 'Paper for the quarter', [line('office', 420), line('other', 35.5), line('office', 180.25)], {
        header_type_id: TYPE.supplierPayment,
        supplier_id: PAPER_CRANE,
      });
      draft(alice, 'Second stop of the road show', [line('meal', 900)]);
    },
  },
  approvedPayment: {
    description: 'Documents → All: an approved supplier payment to share, print, mail, copy and send the paper for',
    user: 'alice',
    arrange(state) {
      approved(as(state, 'alice'), 'Toner and paper', [line('office', 420), line('other', 35.5)], {
        header_type_id: TYPE.supplierPayment,
        supplier_id: PAPER_CRANE,
      });
    },
  },
};
