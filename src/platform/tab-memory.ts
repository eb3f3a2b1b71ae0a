import { atStart } from './process';

/** Values that the browser refuses to store. They are lost at a reload. */
let unsaved: Map<string, string>;
atStart(() => {
  unsaved = new Map();
});

/**
 * Values of this browser tab, which stay after a reload. On phones they are lost when Android ends the app:
 * use `unfinished` for anything that has to stay.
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
      // Without `sessionStorage`, there is nothing to delete.
    }
  },

  /**
   * Deletes all values when the account changes, or the next user would find what the last one has begun,
   * such as a checkout.
   */
  forgetAll() {
    unsaved.clear();
    try {
      sessionStorage.clear();
    } catch {
      // Without `sessionStorage`, there is nothing to delete.
    }
  },

  /** Returns a value and deletes it. */
  take(key: string) {
    const text = tabMemory.read(key);
    tabMemory.forget(key);
    return text;
  },
};
