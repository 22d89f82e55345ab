// The door to every script: checks Node, installs what is missing, then runs scripts/<name>.ts.
// Plain JavaScript without dependencies, because in a fresh clone there are none yet.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

function stop(message) {
  console.error(message);
  process.exit(1);
}

/**
 * Accepts 20.19.4 up to the end of 20, then 22.13 and later: 20.19.3, 21.x and 22.12 fail, 23.0
 * passes.
 */
function isSupportedNode(version) {
  const [major, minor, patch] = version.split('.').map(Number);
  if (major === 20) return minor > 19 || (minor === 19 && patch >= 4);
  return major > 22 || (major === 22 && minor >= 13);
}

const readJson = (path) => JSON.parse(readFileSync(path, 'utf8'));

/**
 * Compares the installed version of each direct dependency with the lock file. Packages that these
 * pull in themselves are not checked.
 */
function isInstalled() {
  const { dependencies, devDependencies } = readJson('package.json');
  const locked = readJson('package-lock.json').packages;
  return Object.keys({ ...dependencies, ...devDependencies }).every((name) => {
    const folder = `node_modules/${name}`;
    const manifest = `${folder}/package.json`;
    return existsSync(manifest) && folder in locked && readJson(manifest).version === locked[folder].version;
  });
}

function install() {
  console.log('Installing dependencies…');
  const { status } = spawnSync('npm install --include=dev --no-audit --no-fund', { stdio: 'inherit', shell: true });
  if (status !== 0) stop('The dependencies could not be installed: mend what npm says above and try again.');
}

async function main() {
  if (!isSupportedNode(process.versions.node)) {
    stop(`Node ${process.versions.node} won't do: install Node 20.19.4 or later, or 22.13 or later.`);
  }
  // The scripts use paths relative to the project's root, so they work from whatever folder they
  // are called.
  process.chdir(fileURLToPath(new URL('..', import.meta.url)));
  if (!isInstalled()) install();

  // Cuts the name out of `argv`, so that the script finds its own arguments from index 2 on.
  const [name] = process.argv.splice(2, 1);
  const { register } = await import('tsx/esm/api');
  // Must come before the import below, which loads TypeScript.
  register();
  await import(`./${name}.ts`);
}

// Told by its name, as this file can't import the TypeScript class before tsx is registered.
main().catch((error) => stop(error.name === 'SetupError' ? error.message : error));
