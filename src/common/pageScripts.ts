/** What it takes to write markup and scripts for a web view, so that no value can become code. */

const HTML_ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

export function escapeHtml(value: string | number | null | undefined): string {
  return String(value ?? '').replace(/[&<>"']/g, (character) => HTML_ENTITIES[character] ?? character);
}

/** A value as script text. It holds no "<", so it can't end a script element either. */
export function scriptLiteral(value: unknown): string {
  return JSON.stringify(value)?.replace(/</g, '\\u003c') ?? 'undefined';
}

/** As a page's `location.origin` writes it; none for anything but a web address. */
export function originOf(address: string): string | undefined {
  const origin = /^https?:\/\/[^/\\?#]+/i.exec(address)?.[0].toLowerCase();
  return origin?.replace(origin.startsWith('https') ? /:443$/ : /:80$/, '');
}

export function isSameSite(address: string, home: string): boolean {
  const origin = originOf(home);
  return origin !== undefined && originOf(address) === origin;
}

/** A link may lead anywhere, and the script is for the site of the address `home` alone. */
export function onlyAtSite(home: string, script: string): string {
  return `(function () { if (location.origin !== ${scriptLiteral(originOf(home))}) return; ${script} })(); true;`;
}

/** Gives a hosted page its `rn_bridge`, whose members are given as script text, and lets the page start. */
export function rnBridgeScript(members: string): string {
  return `window.rn_bridge = { ${members} }; window.dispatchEvent(new Event('rn_bridge_ready'));`;
}
