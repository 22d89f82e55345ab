import type { HttpBindings } from '@hono/node-server';
import type { Context } from 'hono';
import { Hono } from 'hono';
import type { Language, Say } from '../language';
import type { State } from '../state';
import type { Fields } from './input';
import { numberOf } from './input';
import type { Session } from './sessions';

/** Who asks, in which language, of which company: what the living logic needs of a request. */
export interface Caller extends Session {
  state: State;
  language: Language;
  say: Say;
}

export interface Env {
  Bindings: HttpBindings;
  Variables: Caller & {
    /** The JSON body as it came. */
    json: unknown;
    /** The JSON body when it is a record, else an empty one. */
    body: Fields;
  };
}

export type Call = Context<Env>;

export const routes = () => new Hono<Env>();

/** The four path families below the server root. */
export const DESK = '/iTallyCraftDesk/api/v1';
export const PRODUCT = '/productapi';
export const MINI = '/miniapi';
export const THIRD = '/third';

const SUCCESS_CODE = 200000;
const DEFAULT_PAGE_SIZE = 100;

/** Answers in the ordinary envelope. */
export function done(c: Call, data: unknown = null, beside: object = {}): Response {
  return c.json({ resCode: SUCCESS_CODE, resMsg: '', data, ...beside });
}

/** The rows of the page that `page_num` (from 1) and `page_size` ask for. */
export function pageOf<Row>(rows: readonly Row[], query: Fields): Row[] {
  const size = Math.max(1, numberOf(query['page_size']) ?? DEFAULT_PAGE_SIZE);
  const start = (Math.max(1, numberOf(query['page_num']) ?? 1) - 1) * size;
  return rows.slice(start, start + size);
}

export function paged<Row>(rows: readonly Row[], query: Fields, present: (row: Row) => unknown) {
  return { page_info: pageOf(rows, query).map((row) => present(row)), total_count: rows.length };
}

export const serverRoot = (c: Call) => new URL('/', c.req.url).href;
