// Builds what an Android host loads: the client bundled by Metro, then compiled to Hermes bytecode.
import { mkdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { run } from './lib/commands';
import { SetupError } from './lib/SetupError';

const FOLDER = 'build/android';
const SCRIPT = join(FOLDER, 'index.android.js');
const BYTECODE = join(FOLDER, 'index.android.bundle');

const COMPILERS: Partial<Record<NodeJS.Platform, string>> = {
  linux: 'linux64-bin/hermesc',
  darwin: 'osx-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

const compiler = COMPILERS[process.platform];
if (!compiler) throw new SetupError('Hermes has no compiler for this system: build on Linux, macOS or Windows.');

mkdirSync(FOLDER, { recursive: true });

const metroOptions = ['--platform', 'android', '--dev', 'false', '--minify', 'false', '--out', SCRIPT];
const bundled = await run('metro', ['build', 'src/app/index.ts', ...metroOptions], { quiet: true });
if (!bundled.ok) throw new SetupError(bundled.output);

const hermesc = join('node_modules/hermes-compiler/hermesc', compiler);
const compiled = await run(hermesc, ['-O', '-w', '-emit-binary', '-out', BYTECODE, SCRIPT], { quiet: true });
if (!compiled.ok) throw new SetupError(compiled.output);

console.log(`${BYTECODE}: ${(statSync(BYTECODE).size / 1e6).toFixed(1)} MB of bytecode`);
