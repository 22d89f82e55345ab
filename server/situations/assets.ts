/*
 * Seeds one approved document of the asset handover type for Alice; approval has to be complete,
 * as the situation is about revising it.
 */
import { TYPE } from '../company/documentTypes';
import type { Situations } from './situation';
import { approved, as, line } from './stage';

export const assetSituations: Situations = {
  handoverApproved: {
    description: 'Documents → All: an approved handover of assets, whose revision may name the carrier',
    user: 'alice',
    arrange(state) {
      approved(as(state, 'alice'), 'Desks for the fair', [line('other', 180)], { header_type_id: TYPE.assetHandover });
    },
  },
};
