import { spawn } from 'node:child_process';

export interface Outcome {
  ok: boolean;
  /** What the command printed; empty unless it ran `quiet`. */
  output: string;
}

interface Options {
  env?: Record<string, string>;
  /** Collects the output instead of showing it, so that commands running side by side don't mix theirs. */
  quiet?: boolean;
}

/** Runs a program; the tools of node_modules are on the path that npm gives to its scripts. */
export function run(program: string, args: string[], { env, quiet = false }: Options = {}): Promise<Outcome> {
  return new Promise((resolve) => {
    const child = spawn(program, args, {
      env: { ...process.env, ...env },
      stdio: quiet ? ['ignore', 'pipe', 'pipe'] : 'inherit',
      shell: process.platform === 'win32',
    });
    let output = '';
    child.stdout?.on('data', (chunk) => (output += chunk));
    child.stderr?.on('data', (chunk) => (output += chunk));
    child.on('error', (error) => resolve({ ok: false, output: `${output}${error.message}\n` }));
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}
