/** The client as it ships, in a browser: what is drawn, how often the line is waited for, and how long it all takes. */
import { reportDrawings } from './screens/drawings';
import { reportFirstTaps } from './screens/firstTaps';
import { Stage } from './screens/Stage';
import { reportTimes } from './screens/times';
import { reportWaits } from './screens/waits';

/** How many times slower a cheap phone is. */
const SLOW_PHONE = 4;

const stage = await Stage.open();
try {
  await reportDrawings(stage);
  await reportWaits(stage);
  await reportTimes(stage, [5, 50, 500], 1);
  await reportTimes(stage, [500], SLOW_PHONE);
  await reportFirstTaps(stage, SLOW_PHONE);
} finally {
  await stage.close();
}
