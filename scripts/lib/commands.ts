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
  /** Is told each piece of that output as it comes. */
  onOutput?: (text: string) => void;
}

/** Runs a program; the tools of node_modules are on the path that npm gives to its scripts. */
export function run(program: string, args: string[], { env, quiet = false, onOutput }: Options = {}): Promise<Outcome> {
  return new Promise((resolve) => {
    const child = spawn(program, args, {
      env: { ...process.env, ...env },
      stdio: quiet ? ['ignore', 'pipe', 'pipe'] : 'inherit',
      shell: process.platform === 'win32',
    });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream?.setEncoding('utf8').on('data', (text: string) => {
        output += text;
        onOutput?.(text);
      });
    }
    child.on('error', (error) => resolve({ ok: false, output: `${output}${error.message}\n` }));
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}
