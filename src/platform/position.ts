export interface Position {
  latitude: number;
  longitude: number;
}

export type Permission = 'granted' | 'denied' | 'deniedForever' | 'unasked';

const browserAnswers = { granted: 'granted', denied: 'deniedForever', prompt: 'unasked' } as const;

export async function positionPermission(): Promise<Permission> {
  if (!('geolocation' in globalThis.navigator)) return 'deniedForever';
  try {
    const { state } = await globalThis.navigator.permissions.query({ name: 'geolocation' });
    return browserAnswers[state];
  } catch {
    return 'unasked';
  }
}

export type PositionAnswer =
  | { found: Position }
  | { failed: 'denied' | 'deniedForever' | 'switchedOff' | 'timeout' };

/** Where the device is. Asks for permission when it was not asked for yet. */
export async function currentPosition(limit = 15_000): Promise<PositionAnswer> {
  if ((await positionPermission()) === 'deniedForever') return { failed: 'deniedForever' };
  return new Promise((answer) => {
    globalThis.navigator.geolocation.getCurrentPosition(
      ({ coords }) => answer({ found: { latitude: coords.latitude, longitude: coords.longitude } }),
      (error) => {
        if (error.code === error.PERMISSION_DENIED) answer({ failed: 'denied' });
        else answer({ failed: error.code === error.TIMEOUT ? 'timeout' : 'switchedOff' });
      },
      { enableHighAccuracy: true, timeout: limit, maximumAge: 30_000 },
    );
  });
}
