import type { DemoSituation } from '@contract/demo';
import { badRequest } from '../http/refusal';
import type { State } from '../state';
import { emptyState } from '../state';
import type { Situation } from './situation';

const situations = new Map<string, Situation>(
  Object.entries({ base: { description: 'An ordinary day', user: 'alice', arrange() {} } }),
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
  const state = emptyState(name);
  situation.arrange(state);
  return state;
}
