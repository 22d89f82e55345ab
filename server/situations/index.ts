import type { DemoSituation } from '@contract/demo';
import { badRequest } from '../http/refusal';
import { State } from '../state';
import { accountSituations } from './accounts';
import { approvalSituations } from './approval';
import { assetSituations } from './assets';
import { assistantSituations } from './assistant';
import { claimSideSituations } from './claimSide';
import { cardSituations } from './cards';
import { claimSituations } from './claims';
import { expenseSituations } from './expenses';
import { homeSituations } from './home';
import { invoiceSituations } from './invoices';
import { ledgerSituations } from './ledgers';
import { linkSituations } from './links';
import { precedingSituations } from './precedingDocuments';
import { orderSituations } from './orders';
import { routeSituations } from './routes';
import { serialSituations } from './serials';
import { meSituations } from './me';
import type { Situation } from './situation';
import { tripSituations } from './trips';

const situations = new Map<string, Situation>(
  Object.entries({
    ...homeSituations,
    ...meSituations,
    ...accountSituations,
    ...assetSituations,
    ...assistantSituations,
    ...claimSituations,
    ...claimSideSituations,
    ...approvalSituations,
    ...routeSituations,
    ...expenseSituations,
    ...invoiceSituations,
    ...linkSituations,
    ...cardSituations,
    ...orderSituations,
    ...serialSituations,
    ...precedingSituations,
    ...ledgerSituations,
    ...tripSituations,
  }),
);

export function listSituations(): DemoSituation[] {
  return [...situations].map(([name, { description, user }]) => ({
    name,
    description,
    user_name: user,
  }));
}

export function stateIn(name = 'base'): State {
  const situation = situations.get(name);
  if (!situation) {
    throw badRequest(`There is no situation "${name}". Try: ${[...situations.keys()].join(', ')}.`);
  }
  const state = new State(name);
  situation.arrange(state);
  return state;
}
