import { isNative, nativePlugin } from './device';
import { pause } from './pause';
import { preferences } from './preferences';

export interface Position {
  readonly latitude: number;
  readonly longitude: number;
}

export type PositionAnswer =
  | { found: Position }
  /** `deniedForever`: only the settings can change it. `slow`: the device found nothing within the time. */
  | { failed: 'denied' | 'deniedForever' | 'switchedOff' | 'slow' };

interface PhonePlugin {
  openSettings(): Promise<void>;
  willAskForPosition(): Promise<{ value: boolean }>;
}

const phone = () => nativePlugin<PhonePlugin>('Phone');

/** Nobody reads and answers a question this fast: the browser refused by itself. */
const fastestPerson = 300;

/** Some browsers never answer once somebody has waved their question away. */
const longestSilence = 30_000;

/** Where the device is: exact if that comes soon, else as the network knows it. Asks for permission when needed. */
export async function currentPosition(): Promise<PositionAnswer> {
  return (await Promise.race([findPosition(), pause(longestSilence)])) ?? { failed: 'slow' };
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

/** Android will ask again after a first "no", but says the same before it and after the last one. */
const refusedKey = 'position_refused_once';

async function refusal(time: number): Promise<PositionAnswer> {
  if (!isNative) return { failed: time < fastestPerson ? 'deniedForever' : 'denied' };
  const { value: willAsk } = await (await phone()).willAskForPosition();
  if (willAsk) preferences.set(refusedKey, true);
  return { failed: willAsk || !preferences.flag(refusedKey) ? 'denied' : 'deniedForever' };
}

/** The page of the device's settings with the app's permissions. A browser has none that an app can open. */
export const permissionSettings = isNative ? async () => (await phone()).openSettings() : undefined;
