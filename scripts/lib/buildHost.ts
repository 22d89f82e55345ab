import { run } from './commands';
import { SetupError } from './SetupError';

/** Builds the browser host, with the client in it, into a folder of the caller's own. */
export async function buildHost(folder: string, mode: string): Promise<void> {
  const args = ['build', '--mode', mode, '--outDir', folder, '--logLevel', 'error', '--bypass-lock'];
  const { ok } = await run('vite', args, { env: { NODE_ENV: mode } });
  if (!ok) throw new SetupError('The client does not build: see above.');
}
