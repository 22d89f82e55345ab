import type { Settings } from '../company/settings';
import type { State } from '../state';
import { ordinaryDay } from './ordinaryDay';
import type { Situations } from './situation';

const withAssistant = (kind: Settings['assistant']) => (state: State) => {
  ordinaryDay(state);
  state.settings.assistant = kind;
  state.settings.companyFlags['disable_one_login'] = 'N';
};

export const assistantSituations: Situations = {
  assistant: {
    description: 'The ball opens a chat that lists and opens pages',
    user: 'alice',
    arrange: withAssistant('service'),
  },
  ownAssistant: {
    description: 'The ball opens the company’s own chat, which reads and changes the open claim',
    user: 'alice',
    arrange: withAssistant('own'),
  },
};
