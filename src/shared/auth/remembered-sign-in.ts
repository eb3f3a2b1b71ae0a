import { credentials } from '#/platform/credentials';
import { side } from '#/shared/side/side';

export type SignInSide = 'customer' | 'provider' | 'serviceman';

const begins: Record<SignInSide, string> = {
  customer: 'corben_user',
  provider: 'morvane_provider_user',
  serviceman: 'morvane_serviceman_user',
};

export interface Remembered {
  /** With its dial code; or an e-mail address. */
  number: string;
  /** Empty in a browser, whose own password manager keeps it. */
  password: string;
}

/** What "remember me" keeps of a side's last sign-in, outside the plain preferences. */
export const rememberedSignIn = (side: SignInSide) => {
  const key = (what: string) => `${begins[side]}_${what}`;
  return {
    async read(): Promise<Remembered> {
      const read = async (what: string) => (await credentials.read(key(what)).catch(() => undefined)) ?? '';
      return { number: await read('number'), password: await read('password') };
    },

    /** A device that can't keep it must not spoil the sign-in. */
    async save({ number, password }: Remembered) {
      try {
        await credentials.write(key('password'), password, { secret: true });
        await credentials.write(key('number'), number);
      } catch (error) {
        console.debug('The sign-in could not be remembered', error);
      }
    },

    /** Whoever has another number or e-mail address signs in with that one. */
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

/** After it was changed. Customers and providers share their accounts, and may have been remembered on both sides. */
export function forgetOldPassword() {
  const { role } = side();
  const sides = role === 'serviceman' ? [role] : (['customer', 'provider'] as const);
  for (const each of sides) void rememberedSignIn(each).forgetPassword();
}
