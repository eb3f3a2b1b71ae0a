import { isNative, nativePlugin } from './device';
import { pause } from './pause';
import { preferences } from './preferences';

export interface Position {
  readonly latitude: number;
  readonly longitude: number;
}

export type PositionAnswer =
  | { found: Position }
  /**
   * `deniedForever`: the user can allow access to the position only in the device's settings. `slow`: no
   * position was found in time.
   */
  | { failed: 'denied' | 'deniedForever' | 'switchedOff' | 'slow' };

interface PhonePlugin {
  openSettings(): Promise<void>;
  willAskForPosition(): Promise<{ value: boolean }>;
}

const phone = () => nativePlugin<PhonePlugin>('Phone');

/**
 * Shortest time in ms that a user needs to refuse. If the refusal comes faster, the browser has refused
 * without asking the user.
 */
const fastestRefusal = 300;

/**
 * Time limit in ms. Some browsers never respond if the user closes the permission question without a choice.
 */
const timeLimit = 30_000;

/** Finds the device's position, exact if that is quick, else rough. Asks for permission when needed. */
export async function currentPosition(): Promise<PositionAnswer> {
  return (await Promise.race([findPosition(), pause(timeLimit)])) ?? { failed: 'slow' };
}

async function findPosition(): Promise<PositionAnswer> {
  if (!globalThis.navigator?.geolocation) return { failed: 'deniedForever' };
  const exact = await ask({ enableHighAccuracy: true, timeout: 6_000, maximumAge: 30_000 });
  if ('found' in exact || exact.failed.startsWith('denied')) return exact;
  return ask({ timeout: 6_000, maximumAge: 300_000 });
}

function ask(options: PositionOptions) {
  const start = Date.now();
  return new Promise<PositionAnswer>((answer) => {
    globalThis.navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => answer({ found: { latitude, longitude } }),
      (error) => {
        if (error.code === error.TIMEOUT) answer({ failed: 'slow' });
        else if (error.code !== error.PERMISSION_DENIED) answer({ failed: 'switchedOff' });
        else answer(refusal(Date.now() - start));
      },
      options,
    );
  });
}

/**
 * Storage key of a flag that the user has refused once. Before the first refusal, Android gives the same
 * answer as when it will never ask again. Only this flag tells the two cases apart.
 */
const refusedKey = 'position_refused_once';

async function refusal(time: number): Promise<PositionAnswer> {
  if (!isNative) return { failed: time < fastestRefusal ? 'deniedForever' : 'denied' };
  const { value: willAsk } = await (await phone()).willAskForPosition();
  if (willAsk) preferences.set(refusedKey, true);
  return { failed: willAsk || !preferences.flag(refusedKey) ? 'denied' : 'deniedForever' };
}

/** Opens the app's permissions in the device's settings. `undefined` in browsers. */
export const permissionSettings = isNative ? async () => (await phone()).openSettings() : undefined;
