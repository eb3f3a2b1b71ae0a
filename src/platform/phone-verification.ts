import { hasPlugin, isNative, nativePlugin } from './device';
import { network } from './network';

interface Listener {
  remove(): Promise<void>;
}

interface PhonePlugin {
  signInWithPhoneNumber(options: {
    phoneNumber: string;
    timeout: number;
    skipNativeAuth: boolean;
  }): Promise<void>;
  addListener(event: 'phoneCodeSent', hear: (event: { verificationId: string }) => void): Promise<Listener>;
  addListener(event: 'phoneVerificationCompleted', hear: () => void): Promise<Listener>;
  addListener(
    event: 'phoneVerificationFailed',
    hear: (event: { message: string }) => void,
  ): Promise<Listener>;
}

/**
 * The session names the sending: the server checks a code together with it. "known-by-itself": the service knows this
 * phone's own number and sends nothing, but the server wants a code.
 */
export type PhoneCode =
  | { session: string }
  | { failed: 'invalid-phone-number' | 'no-answer' | 'known-by-itself' | { message: string } };

/** Without it the server sends the codes itself. */
export const hasPhoneService = () => (isNative ? hasPlugin('FirebaseAuthentication') : network.hasStandIn);

const limit = 60_000;

/** Has the phone service text a code to a number. In a browser the stand-in server plays that service. */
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

async function sendFromAndroid(phone: string): Promise<PhoneCode> {
  const plugin = await nativePlugin<PhonePlugin>('FirebaseAuthentication');
  let settle!: (code: PhoneCode) => void;
  const outcome = new Promise<PhoneCode>((resolve) => {
    settle = resolve;
  });
  const listeners = await Promise.all([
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
  const timer = setTimeout(() => settle({ failed: 'no-answer' }), limit);
  try {
    // Without a time to wait for the message itself: a code that the service reads by itself is spent.
    await plugin.signInWithPhoneNumber({ phoneNumber: phone, timeout: 0, skipNativeAuth: true });
    return await outcome;
  } finally {
    clearTimeout(timer);
    for (const listener of listeners) void listener.remove();
  }
}
