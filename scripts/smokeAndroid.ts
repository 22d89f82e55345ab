// Walks through the built Android bundle. It ends the process itself, since the client's timers run on.
import { walk } from './smoke/walk';

try {
  await walk(process.argv[2] ?? 'build/android/index.android.js');
  console.log('It starts, shows a web page and a swipe row, and saves a claim.');
  process.exit(0);
} catch (error) {
  console.error(error);
  process.exit(1);
}
