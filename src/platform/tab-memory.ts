import { atStart } from './process';

/** Values for browsers that refuse to store anything. They are lost when the app ends. */
let unsaved: Map<string, string>;
atStart(() => {
  unsaved = new Map();
});

/**
 * Values of this tab alone. They outlive a reload, and an external page that is open in place of the app. On
 * a phone they end with the app: use `unfinished` for anything that has to outlive it.
 */
export const tabMemory = {
  read(key: string) {
    try {
      return sessionStorage.getItem(key) ?? unsaved.get(key);
    } catch {
      return unsaved.get(key);
    }
  },

  keep(key: string, text: string) {
    try {
      sessionStorage.setItem(key, text);
    } catch {
      unsaved.set(key, text);
    }
  },

  forget(key: string) {
    unsaved.delete(key);
    try {
      sessionStorage.removeItem(key);
    } catch {
      // This browser stores nothing, so nothing has to be deleted.
    }
  },

  /** Deletes all values, or the next account would find what the last one has begun, such as a checkout. */
  forgetAll() {
    unsaved.clear();
    try {
      sessionStorage.clear();
    } catch {
      // This browser stores nothing, so nothing has to be deleted.
    }
  },

  /** Returns a value and deletes it. */
  take(key: string) {
    const text = tabMemory.read(key);
    tabMemory.forget(key);
    return text;
  },
};
