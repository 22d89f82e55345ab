/*
 * Checks which messages readPageMessage lets through, by column type and origin, and runs the
 * route bridge's script in a Node vm context to see what a page would be offered.
 */
import { runInNewContext } from 'node:vm';
import { describe, expect, it } from 'vitest';
import { bridgeScript, readPageMessage, type BridgedPage } from './rnBridge';

const HOME = 'https://maps.test';
/**
 * Capitals, the default port and a fragment must not keep this address from matching HOME.
 */
const pageFor = (column_type?: string): BridgedPage => ({ source: { uri: 'https://Maps.test:443/p#/x' }, column_type });

describe('messages of a page', () => {
  // A route object wins over data, so km 3 is returned and 'x' is not. quit_refresh is heard from
  // a foreign site too, but not when an address page is open.
  it.each([
    ['route', HOME, { type: 'getQMapData', route: { km: 3 }, data: 'x' }, { kind: 'route', value: '{"km":3}' }],
    ['route', HOME, { type: 'getQMapData', data: '' }, undefined],
    ['route', 'https://maps.test.evil.test', { type: 'getQMapData', data: 'x' }, undefined],
    ['route', 'https://maps.test@evil.test', { type: 'getQMapData', data: 'x' }, undefined],
    [undefined, 'https://booking.test', { type: 'quit_refresh' }, { kind: 'quit' }],
    ['address', HOME, { type: 'quit_refresh' }, undefined],
    ['address', HOME, { type: 'getQMapData', data: 'x' }, undefined],
    ['address', HOME, { type: 'data-changed', data: 'x' }, { kind: 'addressChanged', data: 'x' }],
    ['address', 'http://maps.test', { type: 'initiated' }, undefined],
    ['route', HOME, null, undefined],
  ])('a %s page at %s says %j', (columnType, origin, message, request) => {
    expect(readPageMessage(pageFor(columnType), { url: `${origin}/other`, data: JSON.stringify(message) })).toEqual(
      request,
    );
  });
});

describe('the route bridge', () => {
  // Quotes, a closing script tag, a line break and a backslash would each end or spoil a literal
  // that was put into the script unescaped.
  const mapData = `"'; throw 1; </script>\n\\`;

  function offeredAt(origin: string): unknown {
    const script = `${bridgeScript({ ...pageFor('route'), mapData })} window.rn_bridge?.setQMapData()`;
    return runInNewContext(script, { window: { dispatchEvent() {} }, location: { origin }, Event });
  }

  it('offers the value unchanged, whatever it holds, and to the opened site alone', () => {
    expect(offeredAt(HOME)).toBe(mapData);
    expect(offeredAt('https://evil.test')).toBeUndefined();
  });
});
