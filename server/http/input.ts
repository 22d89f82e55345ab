/** Guarded readers for what a request brings. */
import { isRecord } from '@engines/document/values';
import { badRequest } from './refusal';

export type Fields = Record<string, unknown>;

export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});

export const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

export const recordsOf = (value: unknown): Fields[] => listOf(value).filter(isRecord);

export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

/** Ids and amounts arrive as numbers or as texts. */
export function numberOf(value: unknown): number | undefined {
  const text = textOf(value).trim();
  return text !== '' && Number.isFinite(Number(text)) ? Number(text) : undefined;
}

/** One value, a list of them, or a text of them joined by commas. */
export function valuesOf(value: unknown): string[] {
  const values = Array.isArray(value) ? value.map(textOf) : textOf(value).split(',');
  return values.map((text) => text.trim()).filter(Boolean);
}

export const idsOf = (value: unknown): number[] => valuesOf(value).flatMap((id) => numberOf(id) ?? []);

/** The value of a JSON text; anything that is no text stands for itself. */
export function parsed(value: unknown): unknown {
  if (typeof value !== 'string') return value;
  if (value === '') return undefined;
  try {
    return JSON.parse(value);
  } catch {
    throw badRequest('The request is not valid JSON.', '请求不是有效的 JSON。');
  }
}
