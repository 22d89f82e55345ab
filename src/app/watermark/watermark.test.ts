/*
 * Checks the pure half of the watermark: whose name it bears, the bounds of its look and the
 * placing of its tiles.
 */
import { expect, it } from 'vitest';
import { getWatermarkConfig, layTiles, settleLook } from './watermark';

/**
 * Only the digits of the number count, so its last four are 1234 although a hyphen parts them.
 */
const owner = { user_id: 1, full_name: 'Lin', user_name: 'lin', mobile: '+86 138-0000-12-34' };
const deputy = { user_id: 2, full_name: 'Wu', mobile: 'n/a' };

// The unknown field 'other' adds no text and no extra space. The deputy's mobile has no digits and
// is used as it stands.
it.each([
  ['the signed-in user', 'Y', owner, 'Lin 1234 lin'],
  ['whoever acts for them', 'Y', { ...owner, agent_id: 2 }, 'Wu n/a'],
  ['nobody while the deputy is unknown', 'Y', { ...owner, agent_id: 3 }, undefined],
  ['nobody when it is off', 'N', owner, undefined],
])('names %s', (_, enabled_flag, user_data, text) => {
  const watermark_config = { enabled_flag, content_fields: ['employee_name', 'other', 'mobile_last_four', 'account'] };
  const sources = {
    profile: { company_interface: { watermark_config } },
    user_data,
    fnd_user_list: { list: [2], hash: { 2: deputy } },
  };
  expect(getWatermarkConfig(sources)?.text).toBe(text);
});

// The opacity '0.5' is a string, so it falls back to 0.2 rather than being converted.
it('keeps the settings within bounds', () => {
  expect(settleLook({ opacity: '0.5', gap: 10, fontSize: 0 })).toEqual({ opacity: 0.2, gap: 40, fontSize: 14 });
  expect(settleLook({ opacity: 1.5, gap: 5000, fontSize: 99 })).toEqual({ opacity: 1, gap: 1000, fontSize: 64 });
});

// Six wide characters of 14 plus a gap of 116 make a tile 200 wide; a row is 21 + 116 = 137 high.
// Tile 1-1 stands half a tile in, at 100.
it('staggers its rows, counts wide characters as one em and stops at 240 tiles', () => {
  const tiles = layTiles(390, 844, '报销管理系统', 116, 14);
  expect(tiles[0]).toEqual({ key: '0-0', left: -200, top: -137 });
  expect(tiles.find((tile) => tile.key === '1-1')).toMatchObject({ left: 100, top: 0 });
  expect(layTiles(4000, 4000, 'a', 40, 14)).toHaveLength(240);
});
