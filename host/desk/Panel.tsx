/*
 * Shows the controls beside the phone and turns each choice into a restart of the client with
 * changed settings. The settings come from the parent and go back to it through restart, so they
 * are not kept here. The company section also resets the demo server and remembers which situation
 * was chosen last.
 */
import { useState } from 'react';
import type { DemoOverview, DemoPerson } from '@contract/demo';
import { callDemo } from '../demoServer';
import type { PhoneRemote } from '../remote';
import { LANGUAGES, queryOf, THEMES, type PhoneSettings } from '../settings';
import { useTask } from '../ui/useTask';
import { Choice, optionsOf } from './Choice';
import { Events } from './Events';
import { Faults } from './Faults';
import { Location } from './Location';

/**
 * The phone is a function because a restart loads a new page into the frame; a remote that was
 * kept would belong to the old one. The changes given to restart are merged into the current
 * settings, so an empty object restarts with the same ones.
 */
interface Props {
  overview: DemoOverview;
  settings: PhoneSettings;
  restart: (changes: Partial<PhoneSettings>) => void;
  phone: () => PhoneRemote | undefined;
}

/**
 * Keyed by user_name, which is therefore the value that a choice reports.
 */
const namesOf = (people: DemoPerson[]) =>
  Object.fromEntries(people.map(({ user_name, full_name, role }) => [user_name, `${full_name} · ${role}`]));

/**
 * The overview isn't fetched again after a reset, so the current situation is kept in state and
 * the overview only provides the first one.
 */
function Company({ overview: { people, situations, situation: first }, settings, restart }: Props) {
  const [situation, setSituation] = useState(first);
  const { failure, run } = useTask();
  const signedIn = people.find(({ user_name }) => user_name === settings.user);
  // When signed out there is no such person, the list is empty and Nobody is the one option left.
  const principals = people.filter(({ user_name }) => signedIn?.acts_for.includes(user_name));
  const situationNamed = (wanted: string) => situations.find(({ name }) => name === wanted);

  // The server is reset first: if that fails, the situation and the running client stay as they
  // were. The answer names the user to sign in as, and acting for somebody ends, as it does when
  // the user is switched by hand.
  async function reset(name: string) {
    const { user_name } = await callDemo('POST demo/reset', { situation: name });
    setSituation(name);
    restart({ user: user_name, actingFor: '' });
  }

  // The actingFor setting may hold a user_id or a user_name. An id is translated to the name that
  // the options are keyed by; anything else, such as the empty text for Nobody, is used as it
  // stands.
  return (
    <section>
      <h2>Demo company</h2>
      <Choice
        wide
        label="User"
        value={settings.user}
        options={{ ...namesOf(people), '': 'Signed out' }}
        onChange={(user) => restart({ user, actingFor: '' })}
      />
      <Choice
        wide
        label="Situation"
        value={situation}
        options={Object.fromEntries(situations.map(({ name, title }) => [name, title]))}
        groupOf={(name) => situationNamed(name)?.area ?? ''}
        onChange={(name) => run(() => reset(name))}
      />
      <p className="wide">{failure ?? situationNamed(situation)?.description}</p>
      <Choice
        wide
        label="Acting for"
        value={people.find(({ user_id }) => String(user_id) === settings.actingFor)?.user_name ?? settings.actingFor}
        options={{ '': 'Nobody', ...namesOf(principals) }}
        onChange={(actingFor) => restart({ actingFor })}
      />
      <footer>
        <button onClick={() => restart({})}>Restart the client</button>
        <button onClick={() => run(() => reset(situation))}>Reset the company</button>
      </footer>
    </section>
  );
}

function Phone({ settings, restart }: Props) {
  // The type parameter ties the value and its handler to the same setting, so a theme can't be
  // passed on as a language.
  const setting = <Name extends keyof PhoneSettings>(name: Name) => ({
    value: settings[name],
    onChange: (value: PhoneSettings[Name]) => restart({ [name]: value }),
  });
  // Keys that look like whole numbers are listed in ascending order however they are written,
  // which suits the text sizes.
  return (
    <section>
      <h2>Phone</h2>
      <Choice<string> label="Language" options={LANGUAGES} {...setting('lang')} />
      <Choice label="Platform" options={{ android: 'Android', ios: 'iPhone' }} {...setting('platform')} />
      <Choice label="Theme" options={optionsOf(Object.keys(THEMES))} {...setting('theme')} />
      <Choice label="Text size" options={{ '100': '100%', '130': '130%', '200': '200%' }} {...setting('textSize')} />
      <Choice label="Screen reader" options={{ off: 'off', on: 'on' }} {...setting('screenReader')} />
      <Choice label="Permissions" options={{ granted: 'granted', denied: 'denied' }} {...setting('permissions')} />
      <Choice label="Company switch" options={{ one: 'off', several: 'on' }} {...setting('companies')} />
      <Choice label="Assistant bridge" options={{ on: 'on', off: 'off' }} {...setting('bridge')} />
    </section>
  );
}

export function Panel(props: Props) {
  // Both links carry the current settings in their query, so those pages open with the same ones.
  return (
    <aside>
      <header>
        <h1>Expenses</h1>
        <a href={`/phone.html${queryOf(props.settings)}`}>Phone alone</a>
        <a href={`/gallery.html${queryOf(props.settings)}`}>Gallery</a>
      </header>
      <section>
        <h2>Try this first</h2>
        <ol className="wide">
          <li>As Alice, press New and pick Expense Claim.</li>
          <li>Describe it. Under Details, press New Line, pick a type and enter an amount.</li>
          <li>Press Done, then Submit.</li>
          <li>Switch to Bob, open Approvals, approve it.</li>
        </ol>
      </section>
      <Company {...props} />
      <Phone {...props} />
      <Location stops={props.overview.stops} />
      <Faults />
      <Events phone={props.phone} />
    </aside>
  );
}
