/*
 * Offers two chats on top of the same ordinary day, the second of which passes 'own' to select the
 * company's chat.
 */
import { ordinaryDay } from './ordinaryDay';
import type { Situations } from './situation';

export const assistantSituations: Situations = {
  assistant: {
    description: 'The ball opens a chat that lists and opens pages',
    user: 'alice',
    arrange: ordinaryDay,
  },
  ownAssistant: {
    description: 'The ball opens the company’s own chat, which reads and changes the open claim',
    user: 'alice',
    arrange: (state) => ordinaryDay(state, 'own'),
  },
};
