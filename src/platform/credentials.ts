import { isNative } from './device';
import { preferences } from './preferences';

/**
 * What a remembered sign-in consists of. Android keeps it in its keystore. A browser has no such place: there names
 * are remembered, and secrets are left to the browser's own password manager.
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

/** The plugin itself answers to `then`, so a promise must not hand it over bare. */
async function keystore() {
  const module = await import('@aparajita/capacitor-secure-storage');
  return {
    getItem: (key: string) => module.SecureStorage.getItem(key),
    setItem: (key: string, value: string) => module.SecureStorage.setItem(key, value),
    removeItem: (key: string) => module.SecureStorage.removeItem(key),
  };
}
