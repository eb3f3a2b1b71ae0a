import { upload } from './upload';

export interface Socket {
  send(text: string): void;
  close(): void;
}

export interface SocketEvents {
  onMessage: (text: string) => void;
  onClose: () => void;
}

/** All connections to the server. Tests replace them with a server in the same process. */
export const network = {
  /**
   * Whether this page comes from the stand-in server, which is for trying the app. That server also simulates
   * sign-in with Google and Facebook, codes by phone, and push messages.
   */
  hasStandIn: performance
    .getEntriesByType('navigation')
    .some((entry) =>
      (entry as PerformanceNavigationTiming).serverTiming?.some(({ name }) => name === 'stand-in'),
    ),

  fetch: (request: Request): Promise<Response> => fetch(request),

  upload,

  openSocket(address: string, { onMessage, onClose }: SocketEvents): Socket {
    const socket = new WebSocket(address);
    socket.addEventListener('message', ({ data }) => onMessage(String(data)));
    socket.addEventListener('close', onClose);
    return socket;
  },

  /** Scheme, host and port of the server. Phone apps get it at build time, browsers use the page's own. */
  origin:
    (import.meta.env?.VITE_SERVICE as string | undefined) ??
    globalThis.location?.origin ??
    'http://localhost',
};
