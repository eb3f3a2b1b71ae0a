import { hasPlugin, isNative, nativePlugin } from './device';
import { network } from './network';

interface PhonePlugin {
  signInWithPhoneNumber(options: {
    phoneNumber: string;
    timeout: number;
    skipNativeAuth: boolean;
  }): Promise<void>;
  addListener(event: 'phoneCodeSent', hear: (event: { verificationId: string }) => void): Promise<unknown>;
  addListener(event: 'phoneVerificationCompleted', hear: () => void): Promise<unknown>;
  addListener(event: 'phoneVerificationFailed', hear: (event: { message: string }) => void): Promise<unknown>;
}

/**
 * Result of sending a code. The server checks the code together with the `session`. "known-by-itself" means
 * that the phone service has recognized this phone's own number and sent no code, so the server has to send
 * one.
 */
export type PhoneCode =
  | { session: string }
  | { failed: 'invalid-phone-number' | 'no-answer' | 'known-by-itself' | { message: string } };

/**
 * Returns whether a phone service such as Firebase can send the codes. If not, the server sends them itself.
 */
export const hasPhoneService = () => (isNative ? hasPlugin('FirebaseAuthentication') : network.hasStandIn);

const limit = 60_000;

/** Texts a one-time code to a phone number by Firebase, or by the local test server during development. */
export async function sendPhoneCode(phone: string): Promise<PhoneCode> {
  try {
    return await (isNative ? sendFromAndroid(phone) : sendFromStandIn(phone));
  } catch (error) {
    console.debug('The phone service sent no code:', error);
    return { failed: 'no-answer' };
  }
}

async function sendFromStandIn(phone: string): Promise<PhoneCode> {
  const request = new Request(`${network.origin}/stand-in/phone-verification`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ phone }),
    signal: AbortSignal.timeout(limit),
  });
  const answer = await network.fetch(request);
  if (answer.status === 400) return { failed: 'invalid-phone-number' };
  const { verification_id: session } = (await answer.json()) as { verification_id?: string };
  return session ? { session } : { failed: 'no-answer' };
}

let settle: (code: PhoneCode) => void = () => {};
let listening: Promise<unknown> | undefined;

/**
 * Adds listeners that are never removed: without a listener, the plugin would store an event and report it
 * during the next request.
 */
function listen(plugin: PhonePlugin) {
  return Promise.all([
    plugin.addListener('phoneCodeSent', ({ verificationId }) => settle({ session: verificationId })),
    plugin.addListener('phoneVerificationCompleted', () => settle({ failed: 'known-by-itself' })),
    plugin.addListener('phoneVerificationFailed', ({ message }) =>
      settle({
        failed: /format of the phone number|invalid.phone.number/i.test(message)
          ? 'invalid-phone-number'
          : { message },
      }),
    ),
  ]);
}

async function sendFromAndroid(phone: string): Promise<PhoneCode> {
  const plugin = await nativePlugin<PhonePlugin>('FirebaseAuthentication');
  await (listening ??= listen(plugin));
  const outcome = new Promise<PhoneCode>((resolve) => {
    settle = resolve;
    setTimeout(() => resolve({ failed: 'no-answer' }), limit);
  });
  // `timeout: 0` stops Firebase from reading the code in the text message by itself, which would use up the
  // code.
  await plugin.signInWithPhoneNumber({ phoneNumber: phone, timeout: 0, skipNativeAuth: true });
  return outcome;
}
