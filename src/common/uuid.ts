/**
 * Ids in the version-4 form. They come from a 122-bit counter that is seeded from the clock and from
 * random bits, and scrambled one-to-one on its way out: no two ids of a process can be the same.
 */

const ID_BITS = 122;
const CELL_BITS = 11;
const CELL_MASK = 2 ** CELL_BITS - 1;
/** The counting cells; the one bit above them never changes. */
const CELL_COUNT = 11;

const MIX_START = 0x5a3;
/** Odd, so that multiplying loses nothing within a cell. */
const MIX_MULTIPLIER = 1237;
const MIX_ADDEND = 0x2c9;

interface Counter {
  topBit: number;
  /** Lowest cell first. */
  cells: number[];
}

let counter: Counter | undefined;

function randomBits(count: number): string {
  const bytes = new Uint8Array(count);
  // A phone's JavaScript engine may come without a cryptographic source.
  const random = globalThis.crypto?.getRandomValues?.(bytes) ?? bytes.map(() => Math.random() * 256);
  return random.map((byte) => byte & 1).join('');
}

function seedCounter(): Counter {
  const clock = [...Date.now().toString(2)].reduce((reversed, bit) => bit + reversed, '');
  const bits = `${clock}0${randomBits(ID_BITS - clock.length - 1)}`;
  const cells = Array.from({ length: CELL_COUNT }, (_, index) => {
    const end = ID_BITS - index * CELL_BITS;
    return parseInt(bits.slice(end - CELL_BITS, end), 2);
  });
  return { topBit: Number(bits[0]), cells };
}

function increment({ cells }: Counter): void {
  for (const [index, cell] of cells.entries()) {
    cells[index] = (cell + 1) & CELL_MASK;
    if (cell < CELL_MASK) return;
  }
}

/** Each cell's output feeds the next, so that a step of the lowest cell changes the whole id. */
function scrambledBits({ topBit, cells }: Counter): string {
  let carry = MIX_START;
  let bits = '';
  for (const cell of cells) {
    const mixed = cell ^ carry;
    const output = (MIX_MULTIPLIER * ((mixed * (mixed + 1)) / 2) + MIX_ADDEND) & CELL_MASK;
    carry = cell ^ output;
    bits = output.toString(2).padStart(CELL_BITS, '0') + bits;
  }
  const parity = carry.toString(2).replaceAll('0', '').length & 1;
  return `${topBit ^ parity}${bits}`;
}

function toHex(bits: string): string {
  return parseInt(bits, 2)
    .toString(16)
    .padStart(bits.length / 4, '0');
}

export function uuid(): string {
  counter ??= seedCounter();
  increment(counter);
  const bits = scrambledBits(counter);
  const version = '0100';
  const variant = '10';
  return [
    bits.slice(0, 32),
    bits.slice(32, 48),
    version + bits.slice(48, 60),
    variant + bits.slice(60, 74),
    bits.slice(74),
  ]
    .map(toHex)
    .join('-');
}
