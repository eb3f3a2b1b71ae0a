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
   * Whether this page comes from the stand-in server. That server plays the services that browsers can't
   * reach: sign-in with Google or Facebook, codes by phone, pushes.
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

  /** Scheme, host and port of the server. A setting in builds for phones, the page's own in browsers. */
  origin:
    (import.meta.env?.VITE_SERVICE as string | undefined) ??
    globalThis.location?.origin ??
    'http://localhost',
};
