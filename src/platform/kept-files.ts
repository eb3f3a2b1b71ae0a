const store = 'files';

function open(): Promise<IDBDatabase> {
  return new Promise((answer, fail) => {
    const request = indexedDB.open('morvane-files', 1);
    request.addEventListener('upgradeneeded', () => request.result.createObjectStore(store));
    request.addEventListener('success', () => answer(request.result));
    request.addEventListener('error', () => fail(request.error ?? new Error('No room for files')));
  });
}

/** What the device can't store holds until the app ends, and nobody needs to know. */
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

/** In Firefox a file that was read can't be sent any more once its record has changed. */
async function copyOf(value: unknown): Promise<unknown> {
  if (value instanceof File) return new File([await value.arrayBuffer()], value.name, value);
  if (Array.isArray(value)) return Promise.all(value.map(copyOf));
  if (typeof value !== 'object' || value === null) return value;
  const parts = Object.entries(value).map(async ([name, part]) => [name, await copyOf(part)]);
  return Object.fromEntries((await Promise.all(parts)) as [string, unknown][]);
}

/** Files, and lists and objects that hold some, which outlive the app. */
export const keptFiles = {
  read: async (key: string) => copyOf(await run('readonly', (files) => files.get(key))),
  keep: (key: string, value: unknown) => run('readwrite', (files) => files.put(value, key)),
  forget: (key: string) => run('readwrite', (files) => files.delete(key)),
  forgetAll: () => run('readwrite', (files) => files.clear()),
};
