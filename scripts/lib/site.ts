import { once } from 'node:events';
import { readFile } from 'node:fs/promises';
import { createServer, request as forward } from 'node:http';
import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { text } from 'node:stream/consumers';
import { withWebViewHook } from '../../src/components/UIComponent/web/webViewHook';
import { SetupError } from './SetupError';

const LOOPBACK = '127.0.0.1';

const CONTENT_TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
};

/** Answers a request for one of the host's own files, or passes it on. */
export type HostFiles = (request: IncomingMessage, response: ServerResponse, next: () => void) => void;

export interface Site {
  url: string;
  close(): Promise<void>;
}

export function pathOf(request: IncomingMessage): string {
  const { pathname } = new URL(`http://site${request.url}`);
  return pathname === '/' ? '/index.html' : pathname;
}

export function builtFiles(folder: string): HostFiles {
  return (request, response, next) => {
    const path = pathOf(request);
    readFile(join(folder, path)).then((content) => {
      response.writeHead(200, { 'content-type': CONTENT_TYPES[extname(path)] ?? 'application/octet-stream' });
      response.end(content);
    }, next);
  };
}

async function relay(answer: IncomingMessage, response: ServerResponse): Promise<void> {
  const { statusCode = 502, headers } = answer;
  if (!headers['content-type']?.startsWith('text/html')) {
    answer.on('error', () => response.destroy()).pipe(response.writeHead(statusCode, headers));
    return;
  }
  const page = withWebViewHook(await text(answer));
  delete headers['content-length'];
  response.writeHead(statusCode, headers).end(page);
}

function passToDemoServer(demoUrl: string, request: IncomingMessage, response: ServerResponse): void {
  const { url: path, method, headers } = request;
  const onward = forward(demoUrl, { path, method, headers, agent: false }, (answer) => {
    relay(answer, response).catch(() => response.destroy());
  });
  // A dropped line stays a dropped line, in both directions.
  onward.on('error', () => response.destroy());
  response.on('close', () => onward.destroy());
  request.pipe(onward);
}

/**
 * Serves the host's files and the demo server under one origin. A browser lets the client inject scripts
 * into hosted pages, as a phone's web view does, only when they share its origin.
 */
export async function openSite(options: {
  demoUrl: string;
  /** 0 takes any free port. */
  port: number;
  files: (server: Server) => HostFiles | Promise<HostFiles>;
}): Promise<Site> {
  const server = createServer();
  try {
    await once(server.listen(options.port, LOOPBACK), 'listening');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    throw new SetupError(`Port ${options.port} is taken: stop what uses it, or run "npm start -- --port 0".`);
  }

  const files = await options.files(server);
  server.on('request', (request, response) => {
    // Browsers silently repeat a request that fails on a reused connection, which would hide a dropped line.
    response.shouldKeepAlive = false;
    files(request, response, () => passToDemoServer(options.demoUrl, request, response));
  });

  return {
    url: `http://${LOOPBACK}:${(server.address() as AddressInfo).port}`,
    async close() {
      server.close().closeAllConnections();
      await once(server, 'close');
    },
  };
}
