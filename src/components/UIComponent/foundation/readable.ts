import { colord, extend } from 'colord';
import a11yPlugin from 'colord/plugins/a11y';

extend([a11yPlugin]);

const LEAST_CONTRAST = 4.5;
const DARKENING_STEP = 0.02;

/** As dark as the darkest of the page, the cards and the pale tints. */
const LIGHT_GROUND = '#EEEEEE';

const known = new Map<string, string>();

/** A colour as that of a text: darkened until it can be read on its ground. Light on dark is left as it is. */
export function readable(color: string, ground = LIGHT_GROUND): string {
  const key = `${color} ${ground}`;
  const shade = known.get(key) ?? darken(color, ground);
  known.set(key, shade);
  return shade;
}

function darken(color: string, ground: string): string {
  let shade = colord(color);
  if (!shade.isValid() || shade.luminance() > colord(ground).luminance()) return color;
  while (shade.contrast(ground) < LEAST_CONTRAST && shade.brightness() > 0) shade = shade.darken(DARKENING_STEP);
  return shade.toHex();
}
