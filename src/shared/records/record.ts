import { withoutMarks } from '#/platform/plain-text';

/** Reads one type of value from JSON, and writes it back. A value that it can't read becomes undefined. */
export interface Reader<T> {
  read(this: void, value: unknown): T | undefined;
  write(this: void, value: T): unknown;
}

const same = (value: unknown) => value;

const isAbsent = (value: unknown) => value === null || value === undefined || value === 'null';

export const text: Reader<string> = {
  read(value) {
    if (typeof value === 'number' || typeof value === 'boolean') return String(value);
    if (typeof value !== 'string' || isAbsent(value)) return undefined;
    // Restores the line breaks: if a text was sent together with files, the server returns them as "\r\n".
    return withoutMarks(value).replaceAll('\r\n', '\n');
  },
  write: same,
};

/** A number, with or without a fraction; the server sends some of them as text. */
export const amount: Reader<number> = {
  read(value) {
    const number = typeof value === 'string' && value.trim() ? Number(value) : value;
    return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
  },
  write: same,
};

export const integer: Reader<number> = {
  read(value) {
    const number = amount.read(value);
    return Number.isInteger(number) ? number : undefined;
  },
  write: same,
};

const flags = new Map<unknown, boolean>([
  [true, true],
  ['true', true],
  ['1', true],
  [false, false],
  ['false', false],
  ['0', false],
]);

export const flag: Reader<boolean> = {
  read(value) {
    if (typeof value === 'number') return value !== 0;
    return flags.get(typeof value === 'string' ? value.toLowerCase() : value);
  },
  write: same,
};

/** A flag that the server stores as 1 and 0. */
export const flag01: Reader<boolean> = { read: flag.read, write: (value) => (value ? 1 : 0) };

export const oneOf = <const T extends string>(...texts: T[]): Reader<T> => ({
  read: (value) => texts.find((known) => known === value),
  write: same,
});

export const anything: Reader<unknown> = { read: (value) => value ?? undefined, write: same };

/**
 * Reads a list, or an object with a list under "data". Elements that can't be read are left out, and a
 * missing list counts as empty.
 */
export const many = <T>(reader: Reader<T>): Reader<readonly T[]> => ({
  read(value) {
    const found = isObject(value) ? value.data : value;
    const items = isAbsent(found) || found === '' ? [] : found;
    if (!Array.isArray(items)) return undefined;
    return items.map((item) => reader.read(item)).filter((item) => item !== undefined);
  },
  write: (values) => values.map((item) => reader.write(item)),
});

/** An object whose keys are data, such as ids. */
export const mapOf = <T>(reader: Reader<T>): Reader<Readonly<Record<string, T>>> => ({
  read(value) {
    if (!isObject(value)) return undefined;
    const read = Object.entries(value).map(([key, item]) => [key, reader.read(item)] as const);
    return Object.fromEntries(read.filter(([, item]) => item !== undefined)) as Record<string, T>;
  },
  write: (values) =>
    Object.fromEntries(Object.entries(values).map(([key, item]) => [key, reader.write(item)])),
});

/** A record inside a record. If two records contain each other, `inner` has to be a function. */
export const one = <T>(inner: Reader<T> | (() => Reader<T>)): Reader<T> => ({
  read: (value) => (typeof inner === 'function' ? inner() : inner).read(value),
  write: (value) => (typeof inner === 'function' ? inner() : inner).write(value),
});

interface Field<T> extends Reader<T> {
  key?: string;
  writes?: boolean;
  otherwise?: T;
}

/** Sets a field's key in the JSON. The default is the field's name in snake case, such as "channel_id". */
export const as = <T>(key: string, reader: Field<T>): Field<T> => ({ ...reader, key });

/** A field that is never sent to the server. */
export const readOnly = <T>(reader: Field<T>): Field<T> => ({ ...reader, writes: false });

/** A field with a default value, for when the server sends none. */
export const orElse = <T>(otherwise: T, reader: Field<T>): Field<T> => ({ ...reader, otherwise });

type Fields = Record<string, Field<never>>;
type ValueOf<F> = F extends Reader<infer T> ? T : never;
type Values<F> = { readonly [K in keyof F]?: ValueOf<F[K]> | undefined } & {};

export interface RecordOf<T> extends Reader<T> {
  /** Always returns a record. It has no values if `json` isn't an object. */
  fromJson(this: void, json: unknown): T;
  toJson(this: void, value: T): Record<string, unknown>;
}

/** The type of a record's values: `type Cart = Of<typeof Cart>`. */
export type Of<R> = R extends RecordOf<infer T> ? T : never;

export const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Reads the value under a key of a response's content, or the content itself if that is a list:
 * `under('data', many(AddressModel))`.
 */
export const under =
  <T>(key: string, { read }: Pick<Reader<T>, 'read'>) =>
  (content: unknown) =>
    read(isObject(content) ? content[key] : content);

const snake = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);

/**
 * Describes the fields of a record, to read it from the server's JSON and write it back with the same keys.
 * With `whole`, missing values are written as null.
 */
export function record<F extends { [K in keyof F]: Field<never> | Field<ValueOf<F[K]>> }>(
  fields: F,
  { whole = false } = {},
): RecordOf<Values<F>> {
  const table = Object.entries(fields as unknown as Fields).map(
    ([name, field]) => ({ name, field: field as Field<unknown>, key: field.key ?? snake(name) }) as const,
  );

  const fromJson = (json: unknown) => {
    const source = isObject(json) ? json : {};
    const values: Record<string, unknown> = {};
    for (const { name, field, key } of table) {
      const value = (isAbsent(source[key]) ? undefined : field.read(source[key])) ?? field.otherwise;
      if (value !== undefined) values[name] = value;
    }
    return values as Values<F>;
  };

  const toJson = (value: Values<F>) => {
    const json: Record<string, unknown> = {};
    for (const { name, field, key } of table) {
      const item = (value as Record<string, unknown>)[name];
      if (field.writes === false) continue;
      if (item !== undefined) json[key] = field.write(item);
      else if (whole) json[key] = null;
    }
    return json;
  };

  return {
    fromJson,
    toJson,
    read: (value) => (isObject(value) ? fromJson(value) : undefined),
    write: toJson,
  };
}

type Json = Readonly<Record<string, unknown>>;

export const objectIn = (value: unknown): Json => (isObject(value) ? value : {});

/** Returns the first value that isn't missing, for data that the server sends under one of several keys. */
export const firstOf = (...values: unknown[]) => values.find((value) => !isAbsent(value));

/** Returns a variant of `inner` for JSON with other keys. `arrange` converts the JSON first. */
export function arranged<T>(inner: RecordOf<T>, arrange: (json: Json) => Json): RecordOf<T> {
  const fromJson = (json: unknown) => inner.fromJson(isObject(json) ? { ...json, ...arrange(json) } : json);
  return { ...inner, fromJson, read: (value) => (isObject(value) ? fromJson(value) : undefined) };
}
