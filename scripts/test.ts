// Runs every check, or those named as arguments, and ends with a summary. The journeys, which fill every core, come last;
// the others run side by side.
import { run } from './lib/commands';
import { SetupError } from './lib/SetupError';

/**
 * The key is the name used on the command line and in the summary. The order of the keys is the
 * order in which the steps are listed.
 */
const STEPS: Record<string, [program: string, ...args: string[]]> = {
  types: ['tsc'],
  phone: ['tsc', '--project', 'tsconfig.phone.json'],
  lint: ['oxlint', '--deny-warnings'],
  unused: ['knip', '--no-progress'],
  format: ['prettier', '--check', '--log-level', 'warn', '.'],
  unit: ['vitest', 'run'],
  web: ['vite', 'build', '--logLevel', 'warn'],
  journeys: ['node', 'scripts/run.mjs', 'journeys'],
  android: ['node', 'scripts/run.mjs', 'buildAndroid'],
};

const named = process.argv.slice(2);
/**
 * Only own keys count, so a name that objects inherit, such as "constructor", is refused like any
 * other unknown one.
 */
const unknown = named.find((name) => !Object.hasOwn(STEPS, name));
if (unknown) throw new SetupError(`There is no step "${unknown}": name any of ${Object.keys(STEPS).join(', ')}.`);

/**
 * Filtering the table, not the arguments, keeps the table's order and runs a step once even if it
 * is named twice.
 */
const steps = Object.entries(STEPS).filter(([name]) => named.length === 0 || named.includes(name));
console.log(`Running ${steps.map(([name]) => name).join(', ')}…`);

/** The steps that still run, each with the last line that it has printed. */
const running = new Map<string, string>();
const PROGRESS_MS = 60_000;
/**
 * A sign of life once a minute, as the output of a step is held back until it ends. The interval
 * would keep the process alive, so it is cleared after the last step.
 */
const progress = setInterval(() => {
  for (const [name, line] of running) console.log(`… ${name.padEnd(9)} ${line}`.trimEnd());
}, PROGRESS_MS);

async function runStep([name, [program, ...args]]: (typeof steps)[number]) {
  const start = Date.now();
  running.set(name, '');
  const onOutput = (text: string) => {
    // Output arrives in pieces. A piece of nothing but white space leaves the earlier line in
    // place.
    const lastLine = text.trim().split('\n').at(-1);
    if (lastLine) running.set(name, lastLine);
  };
  const { ok, output } = await run(program, args, { quiet: true, onOutput });
  running.delete(name);
  const line = `${ok ? '✓' : '✗'} ${name.padEnd(9)} ${((Date.now() - start) / 1000).toFixed(1).padStart(6)} s`;
  // The whole output is printed in one go, so steps that run side by side do not mix their lines.
  console.log(`\n${line}\n${output}`.trimEnd());
  return { ok, line };
}

const isLast = ([name]: (typeof steps)[number]) => name === 'journeys';
/**
 * Promise.all keeps the order of the steps, whichever ends first, so the summary reads the same
 * from run to run. The journeys start only once all of these have ended.
 */
const results = await Promise.all(steps.filter((step) => !isLast(step)).map(runStep));
for (const step of steps.filter(isLast)) results.push(await runStep(step));

clearInterval(progress);

const failed = results.filter(({ ok }) => !ok).length;
console.log(`\n${results.map(({ line }) => line).join('\n')}\n`);
console.log(`Steps: ${results.length - failed} passed, ${failed} failed`);
// Setting the exit code, instead of calling exit, lets pending output be written before the
// process ends by itself.
process.exitCode = failed === 0 ? 0 : 1;
