import { atStart } from './process';

/** Some browsers let nobody store anything: then it holds until the app ends. */
let unsaved: Map<string, string>;
atStart(() => {
  unsaved = new Map();
});

/**
 * What this tab alone remembers, over a reload and while a page from elsewhere has the app's place. On a phone it ends with
 * the app: what has to outlive that is `unfinished`.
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
      // Nothing is stored there.
    }
  },

  /** Of what the last account began, such as a checkout with its address, the next one finds nothing. */
  forgetAll() {
    unsaved.clear();
    try {
      sessionStorage.clear();
    } catch {
      // Nothing is stored there.
    }
  },

  /** Gives the text once. */
  take(key: string) {
    const text = tabMemory.read(key);
    tabMemory.forget(key);
    return text;
  },
};
