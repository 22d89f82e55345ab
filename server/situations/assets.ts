import { HANDOVER_BLOCK } from '../company/assets';
import { TYPE } from '../company/documentTypes';
import { FIRST_REGISTERED } from '../company/registers';
import { recognise } from '../documents/credentials';
import { SAMPLE } from '../files';
import type { Situations } from './situation';
import { approved, as, line, submitted } from './stage';

export const assetSituations: Situations = {
  handoverWaiting: {
    description: 'A handover of assets waits for him, with the carrier’s licence and the driver’s identity card',
    user: 'bob',
    arrange(state) {
      const alice = { ...as(state, 'alice'), language: 'en' } as const;
      const read = (side: string, id?: number) => recognise(alice, side, SAMPLE.receipt, id).id;
      const transport = line('other', 180, { user_id_card: read('ID_card_back', read('ID_card_front')) });
      submitted(alice, 'Laptop for the fair', [transport], {
        header_type_id: TYPE.assetHandover,
        business_license: read('business_license'),
        custom_line: [{ type_id: HANDOVER_BLOCK.assets, asset_id: FIRST_REGISTERED }],
      });
    },
  },
  handoverApproved: {
    description: 'Documents → All: an approved handover of assets, whose revision may name the carrier',
    user: 'alice',
    arrange(state) {
      approved(as(state, 'alice'), 'Desks for the fair', [line('other', 180)], { header_type_id: TYPE.assetHandover });
    },
  },
};
