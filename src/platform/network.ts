import { upload } from './upload';

export interface Socket {
  send(text: string): void;
  close(): void;
}

export interface SocketEvents {
  onMessage: (text: string) => void;
  onClose: () => void;
}

/** The one way out to the server. Tests put a server in the same process behind it. */
export const network = {
  /**
   * Whether the stand-in server sent the app to this browser. It plays the services that browsers have no way to: sign-in
   * with other accounts, codes by phone, pushes.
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

  /** Scheme, host and port of the marketplace's server. A build for phones names it; a browser asks where it came from. */
  origin:
    (import.meta.env?.VITE_SERVICE as string | undefined) ??
    globalThis.location?.origin ??
    'http://localhost',
};
