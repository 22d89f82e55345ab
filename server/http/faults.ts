/*
 * Makes chosen requests fail on purpose, in the ways a client has to cope with. Faults are armed
 * with a method, a path pattern and a count; `intercept` then compares each request with them and
 * either passes it on or lets the first fitting fault strike. Some faults strike before the
 * handler runs and some after it, so a request can take effect although its answer is lost.
 * Requests that are being held wait in a shared set until their time is up or `clear` releases
 * them.
 */
import { randomUUID } from 'node:crypto';
import type { Fault, FaultKind } from '@contract/demo';
import type { Next } from 'hono';
import type { StatusCode } from 'hono/utils/http-status';
import type { Call } from './call';
import { changedMeanwhile, Refusal, signInExpired } from './refusal';

export const TRACE_HEADER = 'x-vantora-trace-id';

export const FAULT_KINDS: readonly FaultKind[] = [
  'signInExpired',
  'passwordExpired',
  'serverError',
  'refused',
  'bareStatus',
  'signInPage',
  'answerLost',
  'changedMeanwhile',
  'misshapen',
  'slow',
  'noAnswer',
  'disconnected',
];

const DEFAULT_DELAY_MS = 3000;
const REFUSED_CODE = 400001;

export function serverError(c: Call): Response {
  c.header(TRACE_HEADER, randomUUID().replaceAll('-', ''));
  return c.json({ title: 'Internal Server Error' }, 500);
}

/** Whether the path holds the pattern's pieces, which "*" separates, in their order. */
export function pathMatches(path: string, pattern = ''): boolean {
  let position = 0;
  return pattern.split('*').every((piece) => {
    const found = path.indexOf(piece, position);
    position = found + piece.length;
    return found >= 0;
  });
}

function hits(fault: Fault, c: Call): boolean {
  const methodFits = !fault.method || fault.method.toUpperCase() === c.req.method;
  return methodFits && pathMatches(c.req.path, fault.path);
}

/** The faults that were called up, and the requests that they are holding. */
export class Faults {
  private armed: { fault: Fault; remaining: number }[] = [];
  private readonly held = new Set<() => void>();

  arm(fault: Fault): void {
    // Without a count a fault strikes once. A negative count never comes to 0, so it strikes until
    // `clear`.
    this.armed.push({ fault, remaining: fault.count ?? 1 });
  }

  clear(): void {
    this.armed = [];
    // Each release removes itself from the set during the loop, which a Set allows.
    for (const release of this.held) release();
  }

  async intercept(c: Call, next: Next): Promise<Response | void> {
    // The fault armed first goes first. Spent ones stay in the list and are passed over.
    const entry = this.armed.find(({ fault, remaining }) => remaining !== 0 && hits(fault, c));
    if (!entry) return next();
    // Counted down before anything is awaited, so two requests at the same time cannot both use up
    // the last strike.
    entry.remaining -= 1;
    return this.strike(entry.fault, c, next);
  }

  private async strike(fault: Fault, c: Call, next: Next): Promise<Response | void> {
    switch (fault.kind) {
      case 'signInExpired':
        throw signInExpired();
      case 'passwordExpired':
        throw new Refusal(412, 'Your password has expired.', '您的密码已过期。');
      case 'changedMeanwhile':
        throw changedMeanwhile();
      case 'serverError':
        return serverError(c);
      case 'refused':
        return c.json({
          resCode: REFUSED_CODE,
          resMsg: fault.message ?? c.var.say('The server refused this.', '服务器拒绝了该请求。'),
        });
      case 'bareStatus':
        return c.body(null, (fault.status ?? 403) as StatusCode);
      case 'signInPage':
        return c.html('<!doctype html><title>Hotel Wi-Fi</title><p>Please enter your room number.</p>');
      case 'answerLost':
        // The handler runs to its end first, so its changes are kept while the client gets no
        // usable answer.
        await next();
        return dropLine(c);
      case 'misshapen':
        await next();
        return misshape(c, fault);
      case 'slow':
        await next();
        // Ends without a Response, so the answer that the handler has already made goes out after
        // the delay.
        return this.hold(fault.delay_ms ?? DEFAULT_DELAY_MS);
      case 'noAnswer':
      case 'disconnected':
        // Held without a time limit: only `clear` ends the wait, and then the line is dropped.
        if (fault.kind === 'noAnswer') await this.hold();
        return dropLine(c);
    }
  }

  private hold(milliseconds?: number): Promise<void> {
    return new Promise((resolve) => {
      // The timer and `clear` end a wait through the same function, so neither leaves an entry or
      // a running timer behind.
      const release = () => {
        clearTimeout(timer);
        this.held.delete(release);
        resolve();
      };
      const timer = milliseconds === undefined ? undefined : setTimeout(release, milliseconds);
      this.held.add(release);
    });
  }
}

async function misshape(c: Call, { member, value = null }: Fault): Promise<void> {
  if (!c.res.headers.get('content-type')?.includes('json')) return;
  // The parser calls this for inner values first. With `member`, each member of that name at any
  // depth gets `value`, or null by default. Without it, lists of objects get a leading null: [{
  // "id": 1 }] becomes [null, { "id": 1 }].
  const body: unknown = JSON.parse(await c.res.text(), (name, held: unknown) => {
    if (member) return name === member ? value : held;
    return Array.isArray(held) && held[0] instanceof Object ? [null, ...held] : held;
  });
  c.res = Response.json(body, { status: c.res.status });
}

/**
 * Ends the connection in the middle of an answer. A browser silently sends a request again when a
 * kept-alive connection ends before the head of an answer came, which would hide the fault.
 */
function dropLine(c: Call): Response {
  // The head promises two bytes and only one follows, so the client sees an answer that breaks off
  // and not a complete one.
  c.env.incoming.socket.end('HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{');
  return c.body(null, 503);
}
