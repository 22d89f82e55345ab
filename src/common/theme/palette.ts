import { colord } from 'colord';
import { clamp } from '../clamp';

const hueStep = 2;
const topColorCount = 5;
const topSaturationStep = 0.16;
const behindSaturationStep = 0.05;
const topBrightnessLightStep = 0.05;
const behindBrightnessStep = 0.15;

const toHundredths = (value: number) => Number(value.toFixed(2));

/** The library rounds saturation and value to whole percents; the palette steps from the exact ones. */
function toHsv(color: string) {
  const parsed = colord(color);
  const { r, g, b } = parsed.toRgb();
  const most = Math.max(r, g, b);
  return { hue: parsed.hue(), saturation: most === 0 ? 0 : (most - Math.min(r, g, b)) / most, value: most / 255 };
}

/** One shade of a colour's ten-step palette: 1 is the lightest, 6 the colour itself, 10 the darkest. */
export function getHsvHex(color: string, index: number): string {
  const { hue, saturation, value } = toHsv(color);
  const light = index <= topColorCount + 1;
  const steps = Math.abs(index - topColorCount - 1);

  const cool = hue >= 60 && hue <= 240;
  const h = (hue + (cool === light ? -1 : 1) * hueStep * steps + 360) % 360;

  const stepped = saturation + (light ? -topSaturationStep : behindSaturationStep) * steps;
  const s = saturation === 0 ? 0 : toHundredths(clamp(stepped, 0.06, light && steps === topColorCount ? 0.1 : 1));
  const v = toHundredths(clamp(value + (light ? topBrightnessLightStep : -behindBrightnessStep) * steps, 0, 1));

  return colord({ h, s: s * 100, v: v * 100 }).toHex();
}
