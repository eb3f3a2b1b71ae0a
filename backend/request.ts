export type Fields = Record<string, unknown>;

export interface RecordedRequest {
  method: string;
  path: string;
  query: URLSearchParams;
  headers: Headers;
  /** Parsed JSON, or the fields of a form under the names with which they were sent. */
  body: unknown;
}

export const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && !(value instanceof Blob);

/** Returns a field whose name comes from a request: `fields['__proto__']` would be shared by all objects. */
export const ownField = <Value>(fields: Record<string, Value>, name: string): Value | undefined =>
  Object.hasOwn(fields, name) ? fields[name] : undefined;

export async function readRequest(request: Request): Promise<RecordedRequest> {
  const url = new URL(request.url);
  return {
    method: request.method,
    path: decodePath(url.pathname),
    query: url.searchParams,
    headers: new Headers(request.headers),
    body: request.method === 'GET' || request.method === 'HEAD' ? undefined : await readBody(request),
  };
}

function decodePath(path: string) {
  try {
    return decodeURIComponent(path);
  } catch {
    return path;
  }
}

async function readBody(request: Request): Promise<unknown> {
  const type = request.headers.get('content-type') ?? '';
  if (/^(multipart\/form-data|application\/x-www-form-urlencoded)/.test(type)) {
    const fields: Fields = {};
    for (const [name, value] of await request.formData()) {
      const before = ownField(fields, name);
      if (before === undefined) fields[name] = value;
      else if (Array.isArray(before)) before.push(value);
      else fields[name] = [before, value];
    }
    return fields;
  }
  const text = await request.text();
  if (text === '') return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** Turns form names such as `items[0][name]` and `files[]` into nested values, as the real server does. */
export function nested(body: unknown): Fields {
  if (!isFields(body)) return {};
  const result: Fields = {};
  for (const [name, value] of Object.entries(body)) {
    const keys = /^([^[]+)((?:\[[^\]]*\])+)$/.exec(name);
    if (!keys) {
      result[name] = value;
      continue;
    }
    const path = [
      keys[1] ?? '',
      ...[...(keys[2] ?? '').matchAll(/\[([^\]]*)\]/g)].map((key) => key[1] ?? ''),
    ];
    place(result, path, value);
  }
  return result;
}

function place(into: Fields, [key = '', ...rest]: string[], value: unknown) {
  if (rest.length === 0) {
    into[key] = value;
  } else if (rest.length === 1 && rest[0] === '') {
    const before = ownField(into, key);
    const list = Array.isArray(before) ? before : isFields(before) ? Object.values(before) : [];
    into[key] = [...list, ...(Array.isArray(value) ? value : [value])];
  } else {
    const before = ownField(into, key);
    const inner = isFields(before) ? before : {};
    into[key] = inner;
    place(inner, rest, value);
  }
}

/** Returns the elements of a list, also if a form has sent them as `name[0]`, `name[1]`. */
export const listOf = (value: unknown): unknown[] =>
  Array.isArray(value)
    ? value
    : isFields(value)
      ? Object.values(value)
      : value === undefined || value === null || value === ''
        ? []
        : [value];

/** Converts a request's value to text. Missing values and "null" become ''. */
export const textOf = (value: unknown): string =>
  (typeof value === 'string' && value !== 'null') || typeof value === 'number' || typeof value === 'boolean'
    ? String(value)
    : '';
