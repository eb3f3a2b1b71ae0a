import { atStart } from './process';

type Value = string | number | boolean | readonly string[];

/**
 * Small values that are stored on the device. If storing fails, they last until the app ends. If a value
 * belongs to an account, its key must be in the list `notesOnAccount`, so that it is deleted when the session ends.
 */
class Preferences {
  private readonly unsaved = new Map<string, string | null>();
  private readonly device = deviceStorage();

  text(key: string) {
    const value = this.read(key);
    return typeof value === 'string' ? value : undefined;
  }

  flag(key: string) {
    const value = this.read(key);
    return typeof value === 'boolean' ? value : undefined;
  }

  number(key: string) {
    const value = this.read(key);
    return typeof value === 'number' ? value : undefined;
  }

  list(key: string) {
    const value = this.read(key);
    return Array.isArray(value) ? value.filter((item) => typeof item === 'string') : undefined;
  }

  has(key: string) {
    return this.read(key) !== undefined;
  }

  /** Stores a value. Returns `false` if the device couldn't store it. */
  set(key: string, value: Value) {
    return this.write(key, JSON.stringify(value));
  }

  remove(key: string) {
    return this.write(key, null);
  }

  private read(key: string): unknown {
    try {
      const text = this.unsaved.has(key) ? this.unsaved.get(key) : this.device?.getItem(key);
      return JSON.parse(text ?? 'null') ?? undefined;
    } catch {
      return undefined;
    }
  }

  private write(key: string, text: string | null) {
    try {
      if (!this.device) throw new Error('This device stores nothing');
      if (text === null) this.device.removeItem(key);
      else this.device.setItem(key, text);
      this.unsaved.delete(key);
      return true;
    } catch {
      this.unsaved.set(key, text);
      return false;
    }
  }
}

type Device = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

/** Storage for tests, which have no browser. It keeps its values when a test restarts the app. */
let substitute: Device | undefined;

function deviceStorage(): Device | undefined {
  if (substitute) return substitute;
  try {
    return globalThis.localStorage;
  } catch {
    return undefined;
  }
}

export let preferences: Preferences;
atStart(() => {
  preferences = new Preferences();
});

export function setDeviceStorage(device?: Device) {
  substitute = device;
  preferences = new Preferences();
}

/** Calls back when another tab changes the value. Returns a function to unsubscribe. */
export function onChangedElsewhere(key: string, hear: () => void) {
  if (!('window' in globalThis)) return () => {};
  const report = (event: StorageEvent) => {
    // The event has no key if the other tab has deleted all values.
    if (event.key === key || event.key === null) hear();
  };
  addEventListener('storage', report);
  return () => removeEventListener('storage', report);
}
