/*
 * Tells the demo server which fault to produce, for which paths and how often, or to drop the
 * faults again. Both actions wait for the server before they change the status text, and a failure
 * of the call is shown in place of that text.
 */
import { useState } from 'react';
import type { FaultKind } from '@contract/demo';
import { callDemo } from '../demoServer';
import { useTask } from '../ui/useTask';
import { Choice } from './Choice';
import { Folded } from './Folded';

/**
 * The record type demands a text for every fault kind. The same texts appear in the status.
 */
const FAULTS: Record<FaultKind, string> = {
  disconnected: 'No network',
  slow: 'Slow answer',
  noAnswer: 'No answer',
  misshapen: 'Null records in lists',
  serverError: 'Server error',
  refused: 'Refused',
  bareStatus: 'Refused without a reason',
  signInPage: "A hotel's sign-in page",
  answerLost: 'Done, but the answer is lost',
  changedMeanwhile: 'Changed meanwhile',
  signInExpired: 'Sign-in expired',
  passwordExpired: 'Password expired',
};

/**
 * Sent as the count where no number of requests is meant.
 */
const UNTIL_CLEARED = -1;

export function Faults() {
  const [kind, setKind] = useState<FaultKind>('disconnected');
  const [path, setPath] = useState('');
  const [status, setStatus] = useState('');
  const { failure, run } = useTask();

  // If the call fails, the earlier status stays. The kind is the one that was sent, even if
  // another is chosen meanwhile.
  async function arm(count: number) {
    await callDemo('POST demo/faults', { kind, path, count });
    setStatus(`${FAULTS[kind]}: armed ${count === UNTIL_CLEARED ? 'until cleared' : 'for one request'}.`);
  }

  async function clear() {
    await callDemo('DELETE demo/faults');
    setStatus('');
  }

  return (
    <Folded title="Faults">
      <Choice label="Fault" value={kind} options={FAULTS} onChange={setKind} />
      <label>
        <span>For paths with</span>
        <input value={path} placeholder="any path" onChange={(event) => setPath(event.target.value)} />
      </label>
      <footer>
        <button onClick={() => run(() => arm(1))}>Once</button>
        <button onClick={() => run(() => arm(UNTIL_CLEARED))}>Always</button>
        <button onClick={() => run(clear)}>Clear</button>
        <p role="status">{failure ?? status}</p>
      </footer>
    </Folded>
  );
}
