/** The time from a key, a tap or a scroll to its painted result, beside a hand-written list. */
import type { Page } from '@playwright/test';
import { plainList } from './plainList';
import { slowDown, type Stage } from './Stage';
import { playRound, STEPS, type Times } from './steps';

const ROUNDS = 9;
/** They pay for compiling the code, and for what the client loads once. */
const UNMEASURED_ROUNDS = 2;

/** A page that shows the list of documents, and the way back there from the claim. */
interface Contender {
  size: number;
  page: Page;
  leave(): Promise<void>;
  rounds: Times[];
}

async function openClient(stage: Stage, size: number): Promise<Contender> {
  const app = await stage.openClient({ situation: `claimOf${size}Lines` });
  await app.id('HOME_static_document').click();
  async function leave() {
    await app.id('GLOBAL_BACK').click();
    await app.answerAlert('Confirm');
    await app.idle();
  }
  return { size, page: app.page, leave, rounds: [] };
}

async function openPlainList(stage: Stage, size: number): Promise<Contender> {
  const page = await stage.newPage();
  await page.goto(`data:text/html,${encodeURIComponent(plainList(size))}`);
  return { size, page, leave: () => page.getByTestId('GLOBAL_BACK').click(), rounds: [] };
}

export function median(values: readonly number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? NaN;
}

function compare(step: keyof Times, ...pair: Contender[]): string {
  const [client = NaN, plain = NaN] = pair.map(({ rounds }) => median(rounds.map((round) => round[step])));
  return `${client.toFixed(1)} / ${plain.toFixed(1)} = ${(client / plain).toFixed(1)}×`;
}

export async function reportTimes(stage: Stage, sizes: readonly number[], slowness: number): Promise<void> {
  const pairs: [client: Contender, plain: Contender][] = [];
  for (const size of sizes) pairs.push([await openClient(stage, size), await openPlainList(stage, size)]);
  for (const { page } of pairs.flat()) await slowDown(page, slowness);

  // All take turns in every round, so that whatever else the machine does slows them alike.
  for (let round = 0; round < UNMEASURED_ROUNDS + ROUNDS; round++) {
    for (const { size, page, leave, rounds } of pairs.flat()) {
      const times = await playRound(page, size, round);
      if (round >= UNMEASURED_ROUNDS) rounds.push(times);
      await leave();
    }
  }

  const cellsOf = (step: keyof Times) => pairs.map((pair) => [`${pair[0].size} lines`, compare(step, ...pair)]);
  const slowed = slowness > 1 ? `, ${slowness} times slowed` : '';
  console.log(`\nClient / hand-written list${slowed}: milliseconds until painted, the median of ${ROUNDS} rounds`);
  console.table(Object.fromEntries(STEPS.map((step) => [step, Object.fromEntries(cellsOf(step))])));
  await stage.clear();
}
