import { isNative, nativePlugin } from './device';
import { preferences } from './preferences';

interface SecureStore {
  get(entry: { key: string }): Promise<{ value: string | null }>;
  set(entry: { key: string; value: string }): Promise<void>;
  remove(entry: { key: string }): Promise<void>;
}

const keystore = () => nativePlugin<SecureStore>('SecureStore');

/**
 * What a remembered sign-in consists of. Android keeps it in its keystore. A browser has no such place: there names
 * are remembered, and secrets are left to the browser's own password manager.
 */
export const credentials = {
  async read(key: string) {
    if (!isNative) return preferences.text(key);
    const store = await keystore();
    return (await store.get({ key })).value ?? undefined;
  },

  async write(key: string, value: string, { secret = false } = {}) {
    if (isNative) await (await keystore()).set({ key, value });
    else if (!secret) preferences.set(key, value);
  },

  async remove(key: string) {
    if (isNative) await (await keystore()).remove({ key });
    else preferences.remove(key);
  },
};
