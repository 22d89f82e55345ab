/**
 * The document engine beside the least code that could do its work: documents of 5 to 5,000 lines
 * of 20 columns, three of them formulas, and a header total.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentColumn } from '@contract/documentTypes';
import { DocumentEngine } from '@engines/document';
import { BRANCH, column, LINE, sourceOf } from '@engines/document/testing/company';

const SIZES = [5, 50, 500, 5000];
const ROUNDS = 160;
const FRAME_MICROSECONDS = 16_667;

const NOTES = Array.from({ length: 14 }, (_, index) => `note${index + 1}`);
const COLUMNS: DocumentColumn[] = [
  column('quantity', 'decimal'),
  column('price', 'amount'),
  column('fee', 'amount'),
  column('goods', 'amount', { formula: '&quantity * &price' }),
  column('vat', 'amount', { formula: '&goods * 0.13' }),
  column('receipt_amount', 'amount', { formula: '&goods + &vat + &fee' }),
  ...NOTES.map((name) => column(name, 'text')),
];
const dataEngine = sourceOf([
  {
    type_id: 1,
    columns: [column('total_amount', 'total_amount')],
    exp_type_assign: [{ line_type_id: LINE.meal, columns: COLUMNS }],
  },
]);

type PlainLine = Record<'quantity' | 'price' | 'fee' | 'goods' | 'vat' | 'receipt_amount', number>;
type PlainDocument = { claim_line: PlainLine[]; total_amount: number };

const cents = (amount: number) => Math.round(amount * 100) / 100;

function plainCompute(line: PlainLine): PlainLine {
  line.goods = cents(line.quantity * line.price);
  line.vat = cents(line.goods * 0.13);
  line.receipt_amount = cents(line.goods + line.vat + line.fee);
  return line;
}

function plainOpen(stored: PlainDocument): PlainDocument {
  const claim_line = stored.claim_line.map((line) => plainCompute({ ...line }));
  return { claim_line, total_amount: cents(claim_line.reduce((total, line) => total + line.receipt_amount, 0)) };
}

function plainEdit(document: PlainDocument, index: number, quantity: number): PlainDocument {
  const claim_line = document.claim_line.slice();
  const before = claim_line[index];
  if (!before) return document;
  const line = { ...before };
  line.quantity = quantity;
  claim_line[index] = plainCompute(line);
  return { claim_line, total_amount: cents(document.total_amount - before.receipt_amount + line.receipt_amount) };
}

/** The same lines for both sides, each as it would get them back from a server after saving them. */
async function storedDocuments(size: number): Promise<{ plain: PlainDocument; engine: ClaimHeader }> {
  const claim_line = Array.from({ length: size }, (_, index) => ({
    line_id: index + 1,
    type_id: LINE.meal,
    quantity: (index % 7) + 1,
    price: (1999 + index * 100) / 100,
    fee: 2.5,
    ...Object.fromEntries(NOTES.map((name) => [name, `${name} of line ${index}`])),
    goods: 0,
    vat: 0,
    receipt_amount: 0,
  }));
  const entered = { header_type_id: 1, branch_id: BRANCH.home, total_amount: 0, claim_line };
  const { claim } = await DocumentEngine.modifyClaim(entered, [], { dataEngine });
  const saved = (document: object) =>
    JSON.parse(JSON.stringify(document, (name, value) => (name.startsWith('_') ? undefined : value)));
  return { plain: saved(plainOpen(entered)), engine: saved(claim) };
}

type Pair<Value = number> = { engine: Value; plain: Value };

/** Microseconds for one call: the best of many short rounds taken in turn, as the machine has other things to do too. */
async function timesOf(calls: number, rounds: Pair<(calls: number) => unknown>): Promise<Pair> {
  const best = { engine: Infinity, plain: Infinity };
  for (let round = 0; round < ROUNDS; round++) {
    for (const side of ['engine', 'plain'] as const) {
      // Once unmeasured, so that neither side pays for the caches that the other has filled.
      await rounds[side](calls);
      const start = performance.now();
      await rounds[side](calls);
      best[side] = Math.min(best[side], ((performance.now() - start) * 1000) / calls);
    }
  }
  return best;
}

setFlagsFromString('--expose-gc');
const collectGarbage: () => void = runInNewContext('gc');

/** Kilobytes that one open document holds on to. */
async function memoryOf(copies: number, open: () => unknown): Promise<number> {
  const kept: unknown[] = [];
  collectGarbage();
  const before = process.memoryUsage().heapUsed;
  while (kept.length < copies) kept.push(await open());
  collectGarbage();
  const held = process.memoryUsage().heapUsed - before;
  // Let go now, or the next measurement would count their release.
  kept.length = 0;
  return held / copies / 1024;
}

async function measure(size: number) {
  const stored = await storedDocuments(size);
  const openEngine = () => DocumentEngine.modifyClaim(stored.engine, [], { dataEngine });
  const openPlain = () => plainOpen(stored.plain);
  const copies = Math.min(1000, Math.ceil(20_000 / size));
  // A long round is seldom left undisturbed on a busy machine, which would count against the slower side.
  const opens = Math.min(20, Math.ceil(500 / size));
  const repeated = (open: () => unknown) => async (calls: number) => {
    for (let call = 0; call < calls; call++) await open();
  };

  const edits = Array.from({ length: 500 }, (_, step) => ({ index: (step * 37) % size, quantity: step + 1 }));
  const modifications = edits.map(({ index, quantity }) => [{ path: `claim_line/${index}/quantity`, value: quantity }]);
  const [openedByEngine, openedPlainly] = [await openEngine(), openPlain()];
  let [byEngine, plainly] = [openedByEngine, openedPlainly];
  function editWithEngine() {
    byEngine = openedByEngine;
    for (const modification of modifications) {
      const result = byEngine.engine.modifyClaim(modification);
      if (result instanceof Promise) throw new Error('An edit that needs no record has to answer at once');
      byEngine = result;
    }
  }
  function editPlainly() {
    plainly = openedPlainly;
    for (const { index, quantity } of edits) plainly = plainEdit(plainly, index, quantity);
  }

  const figures = {
    open: await timesOf(opens, { engine: repeated(openEngine), plain: repeated(openPlain) }),
    edit: await timesOf(edits.length, { engine: editWithEngine, plain: editPlainly }),
    memory: { engine: await memoryOf(copies, openEngine), plain: await memoryOf(copies, openPlain) },
  };
  // Floats round some halves the wrong way, so the plain code may be a cent off on any line.
  if (Math.abs((byEngine.claim.total_amount ?? 0) - plainly.total_amount) > size / 100) {
    throw new Error('The engine and the plain code have not done the same work');
  }
  return figures;
}

const ratioOf = ({ engine, plain }: Pair) => engine / plain;
const describePair = (pair: Pair) =>
  `${pair.engine.toFixed(1)} / ${pair.plain.toFixed(2)} = ${ratioOf(pair).toFixed(1)}×`;

// The first documents pay for compiling the code.
await measure(50);
const results = new Map<number, Awaited<ReturnType<typeof measure>>>();
for (const size of SIZES) results.set(size, await measure(size));

console.log('Document engine / plain code');
console.table(
  [...results].map(([lines, { open, edit, memory }]) => ({
    lines,
    'open (µs)': describePair(open),
    'edit (µs)': describePair(edit),
    'memory (kB)': describePair(memory),
  })),
);

const [small, large, huge] = [5, 500, 5000].map((size) => results.get(size));
if (small && large && huge) {
  const goals: [goal: string, measured: number, limit: number][] = [
    ['edit at 500 lines / at 5 lines', large.edit.engine / small.edit.engine, 3],
    ['edit at 500 lines / plain', ratioOf(large.edit), 15],
    ['open at 500 lines / plain', ratioOf(large.open), 20],
    ['memory at 500 lines / plain', ratioOf(large.memory), 5],
    ['edit at 5,000 lines / one frame', huge.edit.engine / FRAME_MICROSECONDS, 0.1],
  ];
  console.table(
    goals.map(([goal, measured, limit]) => ({
      goal,
      measured: Number(measured.toPrecision(3)),
      limit,
      met: measured <= limit,
    })),
  );
}
