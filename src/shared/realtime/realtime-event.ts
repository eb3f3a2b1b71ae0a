import { isObject, text } from '#/shared/records/record';

type Data = Readonly<Record<string, unknown>>;

const nested = ['message', 'booking', 'data', 'notification'];

const eventNames: Record<string, string> = {
  'message.sent': 'MessageSent',
  notification: 'NewNotification',
  'booking.updated': 'BookingStatusUpdated',
  'booking.requested': 'BookingRequestCreated',
};

/** The server's names for channels, events and their values. */
export const RealtimeContract = {
  userChannel: (id: string) => `private-user.${id}`,
  providerChannel: (id: string) => `private-provider.${id}`,
  conversationChannel: (id: string) => `private-channel.${id}`,

  /**
   * Returns one name for each kind of event: both "message.sent" and "App\Events\MessageSent" become
   * "MessageSent".
   */
  normalizeEventName(name: string) {
    const plain = name.trim().replace(/^\./, '');
    return eventNames[plain] ?? plain.split('\\').at(-1)?.split('.').at(-1) ?? plain;
  },

  /** Returns the first value found under one of the keys, in the event's data or in an object nested in it. */
  pick(data: Data, ...keys: string[]): string | undefined {
    const own = keys.map((key) => text.read(data[key])).find(Boolean);
    if (own) return own;
    for (const key of nested) {
      const inner = data[key];
      const found = isObject(inner) ? RealtimeContract.pick(inner, ...keys) : undefined;
      if (found) return found;
    }
    return undefined;
  },
};

export class RealtimeEvent {
  constructor(
    readonly event: string,
    readonly channel: string,
    readonly data: Data,
  ) {}

  get bookingId() {
    return RealtimeContract.pick(this.data, 'booking_id', 'bookingId', 'id');
  }

  get channelId() {
    const inChannel = /^private-channel\.(.+)$/.exec(this.channel)?.[1];
    return RealtimeContract.pick(this.data, 'channel_id', 'channelId', 'channel') ?? inChannel;
  }
}
