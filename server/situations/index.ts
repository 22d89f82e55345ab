/*
 * Gathers the situations of all areas, lists them for a chooser, and builds a state from the one
 * that is asked for. The listing walks the areas, so it keeps their order and headings, while the
 * lookup uses one flat map by name. Each request for a state gets a new State, which the situation
 * then fills in place.
 */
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
import type { Situations } from './situation';
import { tripSituations } from './trips';

/**
 * The keys are the headings shown, in this order. Where several groups are spread into one area, a
 * later group wins if two use the same name.
 */
const AREAS: Record<string, Situations> = {
  Home: homeSituations,
  Claims: { ...claimSituations, ...claimSideSituations, ...assetSituations },
  Approval: approvalSituations,
  'Changing the route': routeSituations,
  'Receipts and invoices': { ...expenseSituations, ...invoiceSituations },
  'Links, ledgers and budgets': { ...precedingSituations, ...linkSituations, ...ledgerSituations },
  'Transactions, orders and trips': { ...cardSituations, ...serialSituations, ...orderSituations, ...tripSituations },
  Me: { ...meSituations, ...accountSituations },
  Assistant: assistantSituations,
};

/**
 * Areas vanish here, so a name must be unique across all of them: a duplicate would be listed
 * twice, but only the later one could be opened.
 */
const situations = new Map(Object.values(AREAS).flatMap((area) => Object.entries(area)));

/** "claimOf5Lines" reads "Claim of 5 lines". */
function titleOf(name: string): string {
  // Each capital and each run of digits starts a new word, so "claimOf500Lines" becomes "claim of
  // 500 lines" with the number whole. Capitals in a row would be torn apart, and abbreviations
  // come out in lower case; such a situation needs a title of its own.
  const words = name.replace(/[A-Z]|\d+/g, (start) => ` ${start.toLowerCase()}`);
  return words.charAt(0).toUpperCase() + words.slice(1);
}

export function listSituations(): DemoSituation[] {
  // A title made from the name is used only where the situation gives none.
  return Object.entries(AREAS).flatMap(([area, ofArea]) =>
    Object.entries(ofArea).map(([name, { title = titleOf(name), description, user }]) => ({
      name,
      area,
      title,
      description,
      user_name: user,
    })),
  );
}

/**
 * Leaving the name out gives base. An unknown name is refused with a list of the valid ones,
 * before any state is created.
 */
export function stateIn(name = 'base'): State {
  const situation = situations.get(name);
  if (!situation) {
    throw badRequest(`There is no situation "${name}". Try: ${[...situations.keys()].join(', ')}.`);
  }
  const state = new State(name);
  // The situation changes the state it is given; whatever arrange returns is ignored.
  situation.arrange(state);
  return state;
}
