import type { ReactNode } from 'react';

import { atStart } from '#/platform/process';

/**
 * Converts a URL parameter to a value and back. `key` is its name in the URL, if it differs from the field's
 * name.
 */
export interface Codec<T> {
  read(value: unknown): T | undefined;
  write(value: T): unknown;
  key?: string;
}

type Travels = 'text' | 'packed' | 'carried';

export interface Param<T, Needed extends boolean = boolean> {
  codec: Codec<T>;
  travels: Travels;
  needed: Needed;
}

type Declared = Codec<unknown> | Param<unknown>;
type Value<D> = D extends Param<infer T> ? T : D extends Codec<infer T> ? T : never;
type NeededKeys<P> = { [K in keyof P]: P[K] extends Param<unknown, true> ? K : never }[keyof P];
type Flat<T> = { [K in keyof T]: T[K] } & {};

/** Values that a screen gets from its URL. Only parameters declared as `needed` are always there. */
export type Params<P> = Flat<
  { readonly [K in NeededKeys<P>]: Value<P[K]> } & {
    readonly [K in Exclude<keyof P, NeededKeys<P>>]?: Value<P[K]>;
  }
>;

const param = <T, N extends boolean>(given: Codec<T> | Param<T>, change: Partial<Param<T>> & { needed: N }) =>
  ({ ...asParam(given), ...change }) as Param<T, N>;

const asParam = <T>(given: Codec<T> | Param<T>): Param<T> =>
  'codec' in given ? given : { codec: given, travels: 'text', needed: false };

/** Declares a parameter without which the page can't be shown. */
export const needed = <T>(given: Codec<T> | Param<T>) => param<T, true>(given, { needed: true });

/** Declares a parameter that is an object. In the URL it is the base64 text of its JSON. */
export const packed = <T>(codec: Codec<T>) => param<T, false>(codec, { travels: 'packed', needed: false });

/** Declares a value that must not be in the URL. It is kept in memory, so a reload loses it. */
export const carried = <T>(codec: Codec<T>) => param<T, false>(codec, { travels: 'carried', needed: false });

export type Screen<P> = (props: P) => ReactNode;
type Load<P> = () => Promise<{ default: Screen<P> }>;

/** Returns the URL to open instead of the page, or nothing if the page may open. */
export type Guard = (address: string) => string | undefined;

interface PageOptions {
  guard?: Guard | undefined;
  /**
   * Whether the page or its guard needs the server's configuration. If the app starts with this page, it
   * loads the configuration first.
   */
  configured?: boolean;
  /** Whether the page fills the window, without the menus that the app draws around its pages. */
  alone?: boolean;
}

export interface Page extends Readonly<PageOptions> {
  readonly path: string;
  readonly load: () => Promise<{ default: Screen<never> }>;
  /** Returns the values from a URL, or nothing if a needed value is missing. */
  read(query: URLSearchParams, segments: Record<string, string>): object | undefined;
}

/**
 * Declared page. Call it with values to get the page's URL. `in` reads the values from a URL, and returns
 * nothing if the URL belongs to another page.
 */
export type PageOf<P> = Page & ((values: P) => string) & { in(this: void, address: string): P | undefined };

// Parameter values kept in memory, by the random key that replaces them in the URL.
let carriedValuesByKey: Map<string, Record<string, unknown>>;
atStart(() => {
  carriedValuesByKey = new Map();
});
const luggageKey = 'carried';
const slot = /:(\w+)/g;

export function page<const P extends Record<string, Declared>>(
  path: string,
  params: P,
  load: Load<Params<P>>,
  { guard, configured = false, alone = false }: PageOptions = {},
): PageOf<Params<P>> {
  const fields = Object.entries(params).map(([name, declared]) => {
    const param = asParam(declared);
    return { name, key: param.codec.key ?? name, ...param };
  });
  const inPath = new Set([...path.matchAll(slot)].map((match) => match[1]));

  const build = (values: Params<P>) => {
    const given = values as Record<string, unknown>;
    const query = new URLSearchParams();
    const carriedValues: Record<string, unknown> = {};
    for (const { name, key, codec, travels } of fields) {
      const value = given[name];
      if (value === undefined || inPath.has(name)) continue;
      if (travels === 'carried') carriedValues[name] = value;
      else query.set(key, travels === 'packed' ? pack(codec.write(value)) : textOf(codec.write(value)));
    }
    if (Object.keys(carriedValues).length > 0) {
      const key = Math.random().toString(36).slice(2);
      carriedValuesByKey.set(key, carriedValues);
      query.set(luggageKey, key);
    }
    const filled = path.replace(slot, (_, name: string) => encodeSegment(textOf(given[name])));
    const asked = String(query);
    return asked ? `${filled}?${asked}` : filled;
  };

  const read = (query: URLSearchParams, segments: Record<string, string>) => {
    const carriedValues = carriedValuesByKey.get(query.get(luggageKey) ?? '') ?? {};
    const values: Record<string, unknown> = {};
    for (const { name, key, codec, travels, needed } of fields) {
      const text = segments[name] ?? query.get(key) ?? undefined;
      if (travels === 'carried') values[name] = carriedValues[name];
      else if (text !== undefined && text !== 'null')
        values[name] = codec.read(travels === 'packed' ? unpack(text) : text);
      if (needed && (values[name] === undefined || values[name] === '')) return undefined;
    }
    return values;
  };

  const found = (address: string) => {
    const url = parse(address);
    const segments = url && matchPath(path.split('/'), url.pathname.split('/'));
    return segments && (read(url.searchParams, segments) as Params<P> | undefined);
  };

  return Object.assign(build, { path, guard, configured, alone, load, read, in: found });
}

/** Returns a `page()` function whose pages all have this guard. */
export const guarded =
  (guard: Guard): typeof page =>
  (path, params, load, options) =>
    page(path, params, load, { guard, ...options });

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean' ? String(value) : '';

/** Encodes a text as a segment of a path. "." and ".." would change the path, so they are encoded twice. */
export const encodeSegment = (text: string) =>
  encodeURIComponent(text).replace(/^[.]{1,2}$/, (dots) => '%252E'.repeat(dots.length));

export function pack(value: unknown) {
  return btoa(String.fromCharCode(...new TextEncoder().encode(JSON.stringify(value ?? null))));
}

/**
 * Decodes a `packed` parameter, in either alphabet of base64. Blanks count as "+", because some apps replace
 * a link's "+" by a blank.
 */
export function unpack(text: string): unknown {
  try {
    const binary = atob(text.replace(/[ -]/g, '+').replace(/_/g, '/'));
    return JSON.parse(new TextDecoder().decode(Uint8Array.from(binary, (char) => char.charCodeAt(0))));
  } catch {
    return undefined;
  }
}

export interface Match {
  page: Page;
  values: object;
}

const origin = 'http://app';

/** Parses a URL of the app. Returns nothing if the URL is invalid or leads to another site. */
function parse(address: string) {
  try {
    const url = new URL(address, origin);
    // Removes a slash at the end, which some links have.
    url.pathname = url.pathname.replace(/(.)\/+$/, '$1');
    return url.origin === origin ? url : undefined;
  } catch {
    return undefined;
  }
}

/** Parses one of the app's URLs. If the URL is invalid, returns that of the home page, "/". */
export const readAddress = (address: string) => parse(address) ?? new URL(origin);

/** Finds the page for a URL. A fixed path wins over a path with parameters. */
export function matchPage(pages: readonly Page[], address: string): Match | undefined {
  const url = parse(address);
  if (!url) return undefined;
  const parts = url.pathname.split('/');
  let found: { page: Page; segments: Record<string, string> } | undefined;
  for (const candidate of pages) {
    const segments = matchPath(candidate.path.split('/'), parts);
    if (segments && (!found || Object.keys(segments).length === 0)) found = { page: candidate, segments };
  }
  if (!found) return undefined;
  const values = found.page.read(url.searchParams, found.segments);
  return values && { page: found.page, values };
}

function matchPath(pattern: string[], parts: string[]) {
  if (pattern.length !== parts.length) return undefined;
  const segments: Record<string, string> = {};
  for (const [index, expected] of pattern.entries()) {
    const part = parts[index] ?? '';
    if (!expected.startsWith(':')) {
      if (expected !== part) return undefined;
      continue;
    }
    try {
      segments[expected.slice(1)] = decodeURIComponent(part);
    } catch {
      return undefined;
    }
  }
  return segments;
}
