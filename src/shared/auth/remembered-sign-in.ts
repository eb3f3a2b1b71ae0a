import { credentials } from '#/platform/credentials';
import { side } from '#/shared/side/side';

export type SignInSide = 'customer' | 'provider' | 'serviceman';

const begins: Record<SignInSide, string> = {
  customer: 'corben_user',
  provider: 'morvane_provider_user',
  serviceman: 'morvane_serviceman_user',
};

export interface Remembered {
  /** Phone number with its dial code, or e-mail address. */
  number: string;
  /** Empty in a browser, whose own password manager stores it. */
  password: string;
}

/** User name and password stored for "remember me". On Android they are in the keystore. */
export const rememberedSignIn = (side: SignInSide) => {
  const key = (what: string) => `${begins[side]}_${what}`;
  return {
    async read(): Promise<Remembered> {
      const read = async (what: string) => (await credentials.read(key(what)).catch(() => undefined)) ?? '';
      return { number: await read('number'), password: await read('password') };
    },

    /** Stores a sign-in. If that fails, the error is only logged: the user is signed in anyway. */
    async save({ number, password }: Remembered) {
      try {
        await credentials.write(key('password'), password, { secret: true });
        await credentials.write(key('number'), number);
      } catch (error) {
        console.debug('The sign-in could not be remembered', error);
      }
    },

    /** Replaces the remembered phone number or e-mail address after the user has changed it. */
    async follow(before = '', now = '') {
      const known = await credentials.read(key('number')).catch(() => undefined);
      if (known && known === before) await credentials.write(key('number'), now).catch(() => {});
    },

    async forgetPassword() {
      await credentials.remove(key('password')).catch(() => {});
    },

    async forget() {
      for (const what of ['password', 'number']) await credentials.remove(key(what)).catch(() => {});
    },
  };
};

/** Forgets the old password. Customers and providers share accounts, so both roles may have stored it. */
export function forgetOldPassword() {
  const { role } = side();
  const sides = role === 'serviceman' ? [role] : (['customer', 'provider'] as const);
  for (const each of sides) void rememberedSignIn(each).forgetPassword();
}
