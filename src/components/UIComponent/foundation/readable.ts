import { colord, extend } from 'colord';
import a11yPlugin from 'colord/plugins/a11y';

extend([a11yPlugin]);

const LEAST_CONTRAST = 4.5;
const DARKENING_STEP = 0.02;

const known = new Map<string, string>();

/** A status or theme colour as the colour of a text on a light ground: darkened until it can be read there. */
export function readable(color: string, ground = '#FFFFFF'): string {
  const key = `${color} ${ground}`;
  const shade = known.get(key) ?? darken(color, ground);
  known.set(key, shade);
  return shade;
}

function darken(color: string, ground: string): string {
  let shade = colord(color);
  while (shade.contrast(ground) < LEAST_CONTRAST && shade.brightness() > 0) shade = shade.darken(DARKENING_STEP);
  return shade.toHex();
}
