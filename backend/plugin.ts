import type { IncomingMessage, Server, ServerResponse } from 'node:http';

import { getRequestListener } from '@hono/node-server';
import type { Plugin, PreviewServer, ViteDevServer } from 'vite';
import { WebSocketServer } from 'ws';

import { Backend, sampleLogins } from './backend.ts';
import { NoAnswer } from './faults.ts';

/** Matches the URLs that the stand-in server answers. All others belong to the app. */
const isServerUrl =
  /^\/(payment|provider\/auth\/[^?]+|(api|storage|admin)\/[^?]+|(push-channel|stand-in)(\/[^?]*)?)(\?|$)/;

/** Matches files whose URL contains a hash of their content. */
const isBuilt = /^[/]assets[/]([^/]+-[\w-]{8}[.]\w+|.+[?]\w{8})$/;

/** Lets browsers cache a response for a year, as real hosts do. They then also cache the compiled code. */
function letBrowsersCache(response: ServerResponse) {
  const writeHead = response.writeHead.bind(response) as (status: number, headers?: object) => ServerResponse;
  response.writeHead = ((status: number, headers: object = {}) =>
    writeHead(
      status,
      status === 200 ? { ...headers, 'Cache-Control': 'public, max-age=31536000, immutable' } : headers,
    )) as typeof response.writeHead;
}

/** Serves the stand-in server from the same origin as the app. */
export function standIn(backend = new Backend({ print: (line) => console.log(line) })): Plugin {
  const answer = getRequestListener(
    async (request, { outgoing }) => {
      try {
        return await backend.app.fetch(request);
      } catch (error) {
        if (!(error instanceof NoAnswer)) throw error;
        outgoing.destroy();
        return new Response(null, { headers: { 'x-hono-already-sent': 'true' } });
      }
    },
    { overrideGlobalObjects: false },
  );
  const sockets = new WebSocketServer({ noServer: true });
  const attach = ({ middlewares, httpServer }: ViteDevServer | PreviewServer) => {
    middlewares.use((request: IncomingMessage, response: ServerResponse, next: () => void) => {
      if (isServerUrl.test(request.url ?? '')) return void answer(request, response);
      // Tells the app that it runs with the stand-in server, which some features need in a browser.
      response.setHeader('Server-Timing', 'stand-in');
      next();
    });
    (httpServer as Server | null)?.on('upgrade', (request, socket, head) => {
      // Other sockets on this server belong to Vite.
      const key = /^\/app\/([^/?]+)/.exec(request.url ?? '')?.[1];
      if (!key) return;
      if (backend.socket.refusing) {
        socket.destroy();
        return;
      }
      sockets.handleUpgrade(request, socket, head, (line) => {
        const connection = backend.socket.connect(
          { send: (text) => line.send(text), close: () => line.close() },
          key,
        );
        line.on('message', (text: Buffer) => connection.receive(text.toString()));
        line.on('close', () => connection.closed());
        // Invalid frames close the socket. Without a listener, their error would stop the whole server.
        line.on('error', () => {});
      });
    });
  };
  return {
    name: 'stand-in',
    api: { backend, sampleLogins },
    configureServer: attach,
    configurePreviewServer(server) {
      server.middlewares.use(({ url = '' }, response, next) => {
        if (isBuilt.test(url)) letBrowsersCache(response);
        next();
      });
      attach(server);
      // Runs if there is no file for the URL. A missing file is a 404; only pages get the app's HTML.
      return () =>
        server.middlewares.use(({ originalUrl = '', headers }, response, next) => {
          const isFile = /^[^?]*[.]\w+([?]|$)/.test(originalUrl) && !headers.accept?.includes('text/html');
          if (isFile) response.writeHead(404).end();
          else next();
        });
    },
  };
}
