/*
 * Sets the position that the phone is given and how its position fix turns out. Each change is
 * written to the shared whereabouts and read back into the component's state; the selected place
 * is derived by comparing coordinates.
 */
import { useState } from 'react';
import type { DemoStop } from '@contract/demo';
import { changeWhereabouts, readWhereabouts, type Whereabouts } from '../whereabouts';
import { Choice, optionsOf } from './Choice';
import { Folded } from './Folded';

const FIXES: Record<Whereabouts['fix'], string> = { found: 'found', failed: 'fails', silent: 'never comes' };

/** Moves the phone along the demo's route, without restarting the client. */
export function Location({ stops }: { stops: DemoStop[] }) {
  const [{ position, fix }, setWhereabouts] = useState(readWhereabouts);
  // This is -1 when the position is at none of the stops, and the place is then empty.
  const at = stops.findIndex((stop) => stop.longitude === position.longitude && stop.latitude === position.latitude);

  function change(changes: Partial<Whereabouts>) {
    changeWhereabouts(changes);
    setWhereabouts(readWhereabouts());
  }

  // Without a stop the position stays as it is.
  const moveTo = (stop?: DemoStop) => change({ position: stop ?? position });

  // Drive on wraps around: with 4 stops, index 3 leads to (3 + 1) % 4 = 0. From -1 it leads to the
  // first stop.
  return (
    <Folded title="Location">
      <Choice
        label="Place"
        value={stops[at]?.name ?? ''}
        options={optionsOf(stops.map(({ name }) => name))}
        onChange={(name) => moveTo(stops.find((stop) => stop.name === name))}
      />
      <Choice label="Position fix" value={fix} options={FIXES} onChange={(chosen) => change({ fix: chosen })} />
      <footer>
        <button onClick={() => moveTo(stops[(at + 1) % stops.length])}>Drive on</button>
      </footer>
    </Folded>
  );
}
