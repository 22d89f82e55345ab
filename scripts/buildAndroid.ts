// Builds what an Android host loads: the client bundled by Metro, then compiled to Hermes bytecode. Then walks it.
import { mkdirSync, readFileSync, statSync } from 'node:fs';
import { isAbsolute, join, relative, sep } from 'node:path';
import { run } from './lib/commands';
import { SetupError } from './lib/SetupError';

const FOLDER = 'build/android';
const SCRIPT = join(FOLDER, 'index.android.js');
const BYTECODE = join(FOLDER, 'index.android.bundle');
const SOURCE_MAP = join(FOLDER, 'index.android.map');

const MOST_BYTES = 6e6;

const SHIPPED = /^(src|engines|assets|node_modules)\//;
const FOR_BROWSER_OR_TESTS =
  /^node_modules\/(react-dom|react-native-web)\/|^(src|engines)\/.*(\.web\.|\.test\.|testing\/|testSupport)/;

/** The bundled files that have no place on a phone: the browser host, the demo server, the tests. */
function strayFiles(): string[] {
  const { sources }: { sources: string[] } = JSON.parse(readFileSync(SOURCE_MAP, 'utf8'));
  return sources
    .filter((source) => isAbsolute(source)) // The others are the bundler's own lines.
    .map((source) => relative('.', source).replaceAll(sep, '/'))
    .filter((file) => !SHIPPED.test(file) || FOR_BROWSER_OR_TESTS.test(file));
}

const COMPILERS: Partial<Record<NodeJS.Platform, string>> = {
  linux: 'linux64-bin/hermesc',
  darwin: 'osx-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

const compiler = COMPILERS[process.platform];
if (!compiler) throw new SetupError('Hermes has no compiler for this system: build on Linux, macOS or Windows.');

mkdirSync(FOLDER, { recursive: true });

const metroOptions = ['--platform', 'android', '--dev', 'false', '--minify', 'false', '--source-map', '--out', SCRIPT];
const bundled = await run('metro', ['build', 'src/app/index.ts', ...metroOptions], { quiet: true });
if (!bundled.ok) throw new SetupError(bundled.output);

const strays = strayFiles();
if (strays.length > 0) throw new SetupError(`These files must not ship to a phone:\n${strays.join('\n')}`);

const hermesc = join('node_modules/hermes-compiler/hermesc', compiler);
// The debug data go into a map of their own, which doesn't ship.
const hermesOptions = ['-O', '-w', '-emit-binary', '-output-source-map', '-out', BYTECODE];
const [compiled, walked] = await Promise.all([
  run(hermesc, [...hermesOptions, SCRIPT], { quiet: true }),
  run('node', ['scripts/run.mjs', 'smokeAndroid', SCRIPT], { quiet: true }),
]);
if (!compiled.ok) throw new SetupError(compiled.output);

const { size } = statSync(BYTECODE);
console.log(`${BYTECODE}: ${(size / 1e6).toFixed(2)} MB of bytecode\n${walked.output}`.trimEnd());
if (size > MOST_BYTES) throw new SetupError(`The bundle must stay within ${MOST_BYTES / 1e6} MB.`);
if (!walked.ok) throw new SetupError('The bundle does not run: see above.');
