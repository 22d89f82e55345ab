// Runs the benchmarks of bench/, or those whose names hold the argument. One at a time: they measure time.
import { readdirSync } from 'node:fs';
import { run } from './lib/commands';

const [wanted = ''] = process.argv.slice(2);

for (const file of readdirSync('bench').sort()) {
  if (!file.endsWith('.bench.ts') || !file.includes(wanted)) continue;
  console.log(`\n${file}`);
  const { ok } = await run('tsx', [`bench/${file}`]);
  if (!ok) process.exitCode = 1;
}
