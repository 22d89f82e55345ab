import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { getRequestListener } from '@hono/node-server';
import { createApp } from './app';
import { Instance } from './instance';

const LOOPBACK = '127.0.0.1';

export interface ServerOptions {
  /** 0, the default, takes any free port. */
  port?: number;
  situation?: string;
}

export interface RunningServer {
  /** The server root, ending in "/". */
  url: string;
  close(): Promise<void>;
}

/** Starts a fresh demo company. Rejects with Node's own error ("EADDRINUSE") if the port is taken. */
export async function startServer({ port = 0, situation }: ServerOptions = {}): Promise<RunningServer> {
  const instance = new Instance(situation);
  const listener = getRequestListener(createApp(instance).fetch, { overrideGlobalObjects: false });
  // An idle connection stays: a busy caller in this same process could otherwise reuse it just as it is closed.
  const server = createServer({ keepAliveTimeout: 0 }, listener).listen(port, LOOPBACK);
  await once(server, 'listening');
  return {
    url: `http://${LOOPBACK}:${(server.address() as AddressInfo).port}/`,
    async close() {
      instance.faults.clear();
      server.close();
      server.closeAllConnections();
      await once(server, 'close');
    },
  };
}
