/*
 * Supplies three sample receipts and draws a chosen one as a PNG file on an offscreen canvas. The
 * file goes the same way as one chosen from the computer, so its name has to carry what the server
 * reads from it.
 */
import { say } from '../ui/say';

export interface SampleReceipt {
  /** The demo server recognises a receipt by this word and the amount in the file's name. */
  kind: string;
  title: string;
  seller: string;
  amount: string;
}

export const SAMPLE_RECEIPTS: SampleReceipt[] = [
  {
    kind: 'taxi',
    title: say('Taxi receipt', '出租车票'),
    seller: say('City Taxi', '城市出租车'),
    amount: '58.00',
  },
  {
    kind: 'hotel',
    title: say('Hotel invoice', '酒店发票'),
    seller: say('Riverside Hotel', '滨江酒店'),
    amount: '636.00',
  },
  {
    kind: 'meal',
    title: say('Restaurant bill', '餐饮发票'),
    seller: say('Golden Bowl', '金碗餐厅'),
    amount: '212.00',
  },
];

const WIDTH = 480;
const HEIGHT = 640;

/** Draws the receipt, where a phone would take a photo of it. */
export async function photograph({ kind, title, seller, amount }: SampleReceipt): Promise<File> {
  const canvas = new OffscreenCanvas(WIDTH, HEIGHT);
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = '#D9CDBB';
  pen.fillRect(0, 0, WIDTH, HEIGHT);
  pen.fillStyle = '#FFFDF7';
  pen.fillRect(50, 40, WIDTH - 100, HEIGHT - 80);
  pen.fillStyle = '#2B2F3A';
  pen.textAlign = 'center';

  const rule = '- '.repeat(20);
  // Each entry is a text with its font size in pixels. The `sv` locale writes today's date as
  // year-month-day.
  const lines = [
    [seller, 34],
    [title, 24],
    [rule, 24],
    [new Date().toLocaleDateString('sv'), 24],
    [`¥ ${amount}`, 54],
    [rule, 24],
  ] as const;
  // Baselines run from 140 in steps of 72, so the sixth is at 500, inside the paper, which ends at
  // 600. A seventh would still fit, at 572.
  lines.forEach(([text, size], index) => {
    pen.font = `${size}px sans-serif`;
    pen.fillText(text, WIDTH / 2, 140 + index * 72);
  });
  // The taxi sample becomes `taxi-58.00.png`.
  return new File([await canvas.convertToBlob()], `${kind}-${amount}.png`, { type: 'image/png' });
}
