const store = 'files';

function open(): Promise<IDBDatabase> {
  return new Promise((answer, fail) => {
    const request = indexedDB.open('morvane-files', 1);
    request.addEventListener('upgradeneeded', () => request.result.createObjectStore(store));
    request.addEventListener('success', () => answer(request.result));
    request.addEventListener('error', () => fail(request.error ?? new Error('No room for files')));
  });
}

/**
 * Runs a request on the stored files. Errors are only logged, since the app still has the files in memory.
 */
async function run(mode: IDBTransactionMode, act: (files: IDBObjectStore) => IDBRequest): Promise<unknown> {
  if (!('indexedDB' in globalThis)) return undefined;
  try {
    const database = await open();
    return await new Promise((answer, fail) => {
      const request = act(database.transaction(store, mode).objectStore(store));
      request.addEventListener('success', () => answer(request.result));
      request.addEventListener('error', () => fail(request.error ?? new Error('No room for files')));
    }).finally(() => database.close());
  } catch (error) {
    console.debug('Kept files:', error);
    return undefined;
  }
}

interface Bytes {
  readonly bytes: ArrayBuffer;
  readonly name: string;
  readonly type: string;
}

const isBytes = (value: object): value is Bytes => 'bytes' in value && value.bytes instanceof ArrayBuffer;

/**
 * Returns a copy of a value and of the files in it. Firefox can't send a stored file itself once its database
 * record has changed.
 */
async function copyOf(value: unknown, { asBytes = false } = {}): Promise<unknown> {
  if (value instanceof File) {
    const { name, type } = value;
    const bytes = await value.arrayBuffer();
    return asBytes ? { bytes, name, type } : new File([bytes], name, value);
  }
  if (Array.isArray(value)) return Promise.all(value.map((part) => copyOf(part, { asBytes })));
  if (typeof value !== 'object' || value === null) return value;
  if (isBytes(value)) return new File([value.bytes], value.name, value);
  const parts = Object.entries(value).map(async ([name, part]) => [name, await copyOf(part, { asBytes })]);
  return Object.fromEntries((await Promise.all(parts)) as [string, unknown][]);
}

async function keep(key: string, value: unknown) {
  const put = (kept: unknown) => run('readwrite', (files) => files.put(kept, key));
  // In private windows, Safari can't store files, only bytes. So if storing fails, try again with the files'
  // bytes.
  if ((await put(value)) === undefined)
    await put(await copyOf(value, { asBytes: true }).catch(() => undefined));
}

/**
 * The latest operation on the files. The next one waits until it has ended, or a slow `keep` could restore a
 * value that was deleted meanwhile.
 */
let last: Promise<unknown> = Promise.resolve();
const inTurn = (act: () => Promise<unknown>) => (last = last.then(act, act));

/** Storage for files, and for lists and objects that contain files. They are still there after a restart. */
export const keptFiles = {
  read: (key: string) => inTurn(async () => copyOf(await run('readonly', (files) => files.get(key)))),
  keep: (key: string, value: unknown) => inTurn(() => keep(key, value)),
  forget: (key: string) => inTurn(() => run('readwrite', (files) => files.delete(key))),
  forgetAll: () => inTurn(() => run('readwrite', (files) => files.clear())),
};
