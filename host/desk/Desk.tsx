import { useRef, useState } from 'react';
import type { DemoOverview } from '@contract/demo';
import { queryOf, readSettings, type PhoneSettings } from '../settings';
import { Panel } from './Panel';

const phoneAddress = (settings: PhoneSettings) => `/phone.html${queryOf(settings)}`;

/** The phone, in a frame so that its window has a phone's size, and the panel beside it. */
export function Desk({ initial, overview }: { initial: PhoneSettings; overview: DemoOverview }) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [settings, setSettings] = useState(initial);
  const phoneWindow = () => frame.current?.contentWindow;

  function show(current: PhoneSettings) {
    setSettings(current);
    history.replaceState(null, '', queryOf(current));
  }

  function restart(changes: Partial<PhoneSettings>) {
    const changed = { ...settings, ...changes };
    show(changed);
    phoneWindow()?.location.replace(phoneAddress(changed));
  }

  return (
    <>
      <div className="phone" data-platform={settings.platform}>
        {/* The phone also restarts by itself, for a new language or a delegation. */}
        <iframe
          ref={frame}
          title="Phone"
          src={phoneAddress(initial)}
          onLoad={() => show(readSettings(phoneWindow()?.location.search ?? ''))}
        />
        <nav>
          {settings.platform === 'android' && (
            <button aria-label="Back key" onClick={() => phoneWindow()?.phone?.pressBack()} />
          )}
        </nav>
      </div>
      <Panel overview={overview} settings={settings} restart={restart} phone={() => phoneWindow()?.phone} />
    </>
  );
}
