import { isNative } from './device';
import { preferences } from './preferences';

/**
 * Stored user names and passwords of a remembered sign-in. Android encrypts them in its keystore. Browsers
 * have none: there only names are stored, and passwords are left to the browser's password manager.
 */
export const credentials = {
  async read(key: string) {
    if (!isNative) return preferences.text(key);
    const value = await (await keystore()).getItem(key);
    return value ?? undefined;
  },

  async write(key: string, value: string, { secret = false } = {}) {
    if (isNative) await (await keystore()).setItem(key, value);
    else if (!secret) preferences.set(key, value);
  },

  async remove(key: string) {
    if (isNative) await (await keystore()).removeItem(key);
    else preferences.remove(key);
  },
};

/** Wraps the plugin: it has a `then` of its own, so a promise can't resolve to the plugin itself. */
async function keystore() {
  const module = await import('@aparajita/capacitor-secure-storage');
  return {
    getItem: (key: string) => module.SecureStorage.getItem(key),
    setItem: (key: string, value: string) => module.SecureStorage.setItem(key, value),
    removeItem: (key: string) => module.SecureStorage.removeItem(key),
  };
}
