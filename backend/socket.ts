/*
 * Keeps the open realtime connections and passes each emitted event to those that subscribed to
 * its channel. `connect` checks the app key, sends the client its socket id and returns a
 * `Connection`, to which the caller must pass incoming text and the closing. A client subscribes
 * with a signature for its socket id and the channel, which has to equal the result of
 * `authorise`.
 */
import { signChannel } from './tokens.ts';

/** The server's end of one connection: a WebSocket, or a pair of functions in tests. */
export interface Line {
  send(text: string): void;
  close(): void;
}

export interface Connection {
  receive(text: string): void;
  closed(): void;
}

interface Member {
  id: string;
  line: Line;
  channels: Set<string>;
}

export interface EmittedEvent {
  channel: string;
  event: string;
  data: unknown;
}

/** The realtime service: version 7 of the Pusher protocol, with private channels only. */
export class SocketHub {
  readonly emitted: EmittedEvent[] = [];
  refusing = false;
  private readonly members = new Set<Member>();
  private count = 0;

  constructor(private readonly key: () => string) {}

  connect(line: Line, key = this.key()): Connection {
    // While refusing, the line is closed without a reason; a wrong key gets an error first. Both
    // return a `Connection` that does nothing, so callers need no special case.
    if (this.refusing || key !== this.key()) {
      if (!this.refusing)
        send(line, 'pusher:error', { code: 4001, message: `App key ${key} does not exist` });
      line.close();
      return { receive() {}, closed() {} };
    }
    // The count never goes back, so ids stay distinct even within one millisecond. The first
    // starts with 7001.
    const member: Member = { id: `${7000 + ++this.count}.${Date.now()}`, line, channels: new Set() };
    this.members.add(member);
    send(
      line,
      'pusher:connection_established',
      JSON.stringify({ socket_id: member.id, activity_timeout: 30 }),
    );
    return {
      receive: (text) => {
        // Any web page can send invalid messages, which must not stop the server.
        try {
          this.receive(member, text);
        } catch {
          line.close();
        }
      },
      closed: () => void this.members.delete(member),
    };
  }

  private receive({ id, line, channels }: Member, text: string) {
    const { event, data } = JSON.parse(text) as { event: string; data?: { channel?: string; auth?: string } };
    const channel = data?.channel ?? '';
    if (event === 'pusher:ping') send(line, 'pusher:pong', {});
    if (event === 'pusher:unsubscribe') channels.delete(channel);
    if (event === 'pusher:subscribe') {
      // The signature covers the socket id, so one made for another connection doesn't fit.
      if (data?.auth === this.authorise(id, channel)) {
        channels.add(channel);
        send(line, 'pusher_internal:subscription_succeeded', '{}', channel);
      } else {
        send(line, 'pusher:error', { code: 4009, message: 'Connection is unauthorized for this channel' });
      }
    }
  }

  authorise(socketId: string, channel: string) {
    return `${this.key()}:${signChannel(socketId, channel)}`;
  }

  emit(channel: string, event: string, data: unknown) {
    this.emitted.push({ channel, event, data });
    for (const member of this.members) {
      // The data is encoded twice, because Pusher clients expect it as a JSON string inside the
      // message.
      if (member.channels.has(channel)) send(member.line, event, JSON.stringify(data), channel);
    }
  }

  /** Returns how many connections have subscribed to a channel. */
  listeners(channel: string) {
    return [...this.members].filter((member) => member.channels.has(channel)).length;
  }

  cutAll() {
    const members = [...this.members];
    // Emptied before the lines close, so no event reaches a closing line. Clients can reconnect at
    // once unless `refuse` was called.
    this.members.clear();
    for (const { line } of members) line.close();
  }

  /** Refuses new connections until it is called with `false`. */
  refuse(refusing = true) {
    this.refusing = refusing;
  }
}

function send(line: Line, event: string, data: unknown, channel?: string) {
  // `JSON.stringify` leaves out an undefined channel.
  line.send(JSON.stringify({ event, data, channel }));
}
