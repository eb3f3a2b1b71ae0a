/** The one way out to the server. Tests put a server in the same process behind it. */
export const network = {
  fetch: (request: Request): Promise<Response> => fetch(request),

  /** Scheme, host and port of the marketplace's server. A build for phones names it; a browser asks where it came from. */
  origin: (import.meta.env?.VITE_SERVICE as string | undefined) ?? globalThis.location?.origin ?? 'http://localhost',
};
