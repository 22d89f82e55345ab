import type { UserName } from '../company/people';
import type { State } from '../state';

export interface Situation {
  /** Where the words of its name won't do. */
  title?: string;
  description: string;
  /** Who sees it best. */
  user: UserName;
  /** Brings a company without any documents or receipts into the situation. */
  arrange(state: State): void;
}

export type Situations = Record<string, Situation>;

const forUser =
  (user: UserName) =>
  (description: string, arrange: Situation['arrange']): Situation => ({ description, user, arrange });

export const forAlice = forUser('alice');
export const forBob = forUser('bob');
