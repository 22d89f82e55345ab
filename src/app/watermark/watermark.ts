/*
 * Works out the watermark without drawing it. getWatermarkConfig reads the company's settings and
 * joins the chosen fields of a person into a text, settleLook brings the raw look into bounds, and
 * layTiles turns size, text and look into positions. Settings stay unknown in type until
 * settleLook has checked them.
 */
import type { FndUser, SignedInUser } from '@contract/people';
import { clamp } from '@/common/clamp';
import { formatDateLocal } from '@/common/dates';
import { asList, asRecord, asText, isYes } from '@/common/json';
import { getFndUser, type UserCache } from '@/common/users';

export interface WatermarkConfig {
  text: string;
  opacity?: unknown;
  gap?: unknown;
}

interface WatermarkSources {
  profile: unknown;
  user_data: SignedInUser;
  fnd_user_list: UserCache;
}

function partOf(field: unknown, person: FndUser | SignedInUser | undefined): string {
  switch (field) {
    case 'employee_name':
      return asText(person?.full_name);
    case 'mobile_last_four': {
      const mobile = asText(person?.mobile);
      // Takes the last four digits, or the last four characters if there is no digit at all.
      return (mobile.replace(/\D/g, '') || mobile).slice(-4);
    }
    case 'account':
      return asText(person?.user_name);
    case 'timestamp':
      // Reads the clock at each call, so the same settings can give another text later.
      return formatDateLocal(Date.now());
    default:
      return '';
  }
}

/** The company's watermark, if it wants one. It names who holds the phone, also while they act for somebody else. */
export function getWatermarkConfig({
  profile,
  user_data,
  fnd_user_list,
}: WatermarkSources): WatermarkConfig | undefined {
  // The profile is untyped, so each level is passed through asRecord before a key is read from it.
  const { enabled_flag, content_fields, opacity, gap } = asRecord(
    asRecord(asRecord(profile)['company_interface'])['watermark_config'],
  );
  if (!isYes(enabled_flag)) return undefined;
  // With an agent_id the person comes from the user cache. If that person isn't found there, the
  // name of the signed-in user is not used instead.
  const person = typeof user_data.agent_id === 'number' ? getFndUser(fnd_user_list, user_data.agent_id) : user_data;
  const text = asList(content_fields)
    .map((field) => partOf(field, person))
    .filter(Boolean)
    .join(' ');
  return text ? { text, opacity, gap } : undefined;
}

/**
 * Number.isFinite converts nothing, so numeric strings, NaN and infinities all fail.
 */
const isNumber = (value: unknown): value is number => Number.isFinite(value);

export function settleLook({ opacity, gap, fontSize }: { opacity?: unknown; gap?: unknown; fontSize?: unknown }) {
  return {
    opacity: isNumber(opacity) ? clamp(opacity, 0, 1) : 0.2,
    gap: isNumber(gap) ? clamp(gap, 40, 1000) : 200,
    fontSize: isNumber(fontSize) && fontSize > 0 ? Math.min(fontSize, 64) : 14,
  };
}

export const lineHeightFactor = 1.5;
const mostTiles = 240;
/** Above this code point begin the characters that are one em wide. */
const lastNarrowCodePoint = 0x2e80;

export interface Tile {
  key: string;
  left: number;
  top: number;
}

/** Staggered rows that reach past every edge, so that the rotated texts leave no corner bare. */
export function layTiles(width: number, height: number, text: string, gap: number, fontSize: number): Tile[] {
  // Covers the time before the layer is measured, when both sides are zero.
  if (width <= 0 || height <= 0 || !text) return [];
  // Array.from splits by code point, so a character made of a surrogate pair counts once. Narrow
  // characters are estimated at 0.56 em.
  const ems = Array.from(text).reduce(
    (sum, glyph) => sum + ((glyph.codePointAt(0) ?? 0) > lastNarrowCodePoint ? 1 : 0.56),
    0,
  );
  // Texts shorter than 4 em are spaced as if they had 4, which keeps them from crowding.
  const tileWidth = Math.max(4, ems) * fontSize + gap;
  const rowHeight = lineHeightFactor * fontSize + gap;
  // The spare columns and rows cover the overhang. A width of 390 with tiles of 200 gives 2 + 4 =
  // 6 columns, the first of them starting at -200.
  const columns = Math.ceil(width / tileWidth) + 4;
  const rows = Math.ceil(height / rowHeight) + 3;
  // The cap bounds the number of Text views on large areas. Tiles are numbered row by row, so
  // index 7 with 6 columns is row 1, column 1.
  return Array.from({ length: Math.min(rows * columns, mostTiles) }, (_, index) => {
    const row = Math.floor(index / columns);
    const column = index % columns;
    return { key: `${row}-${column}`, left: (column - 1 + (row % 2) / 2) * tileWidth, top: (row - 1) * rowHeight };
  });
}
