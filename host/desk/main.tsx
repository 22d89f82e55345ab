/*
 * Opens the desk page. A situation named in the URL is reset on the demo server before the
 * settings are read, and the browser then either goes to the phone page or renders the desk with
 * the fetched overview.
 */
import { createRoot } from 'react-dom/client';
import { callDemo } from '../demoServer';
import { queryOf, readSettings } from '../settings';
import { messageOf } from '../ui/useTask';
import { Desk } from './Desk';
import './desk.css';

const NO_ROOM_FOR_PANEL = '(max-width: 720px)';

async function open(root: HTMLElement): Promise<void> {
  const query = new URLSearchParams(location.search);
  const situation = query.get('situation');
  if (situation) {
    const { user_name } = await callDemo('POST demo/reset', { situation });
    // A user given in the URL wins over the one the reset answers with.
    if (!query.has('user')) query.set('user', user_name);
  }

  const settings = readSettings(query.toString());
  if (query.has('phone') || matchMedia(NO_ROOM_FOR_PANEL).matches) {
    location.replace(`/phone.html${queryOf(settings)}`);
  } else {
    createRoot(root).render(<Desk initial={settings} overview={await callDemo('GET demo/overview')} />);
  }
}

const root = document.getElementById('root')!;
open(root).catch((failure) => (root.textContent = messageOf(failure)));
