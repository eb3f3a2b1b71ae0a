import { isNative } from './device';
import { preferences } from './preferences';

/**
 * Storage for the user name and password of a remembered sign-in, encrypted by Android's keystore. In
 * browsers it stores only the user name: the password is left to the browser's password manager.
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

/**
 * Returns the plugin's functions in a plain object. The plugin itself has a method `then`, so `await` would
 * take it for a promise.
 */
async function keystore() {
  const module = await import('@aparajita/capacitor-secure-storage');
  return {
    getItem: (key: string) => module.SecureStorage.getItem(key),
    setItem: (key: string, value: string) => module.SecureStorage.setItem(key, value),
    removeItem: (key: string) => module.SecureStorage.removeItem(key),
  };
}
