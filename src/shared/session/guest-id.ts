import { preferences } from '#/platform/preferences';

export const guestIdKey = 'guest_id';

/** The id under which the server keeps a guest's cart. The device never deletes it. */
export const guestId = () => preferences.text(guestIdKey) ?? '';

/** Makes a UUID of version 1: the time in units of 100 ns since 1582, and random digits. */
export function makeGuestId() {
  const time = (BigInt(Date.now()) * 10_000n + 0x01b21dd213814000n).toString(16).padStart(15, '0');
  const sender = crypto.getRandomValues(new Uint16Array(4));
  const [clock = '', ...node] = Array.from(sender, (part, position) => {
    if (position === 0) return ((part & 0x3fff) | 0x8000).toString(16);
    // In a UUID, this bit says that the last 12 digits are random, and not the address of a network card.
    return (position === 1 ? part | 0x0100 : part).toString(16).padStart(4, '0');
  });
  return [time.slice(7), time.slice(3, 7), `1${time.slice(0, 3)}`, clock, node.join('')].join('-');
}
