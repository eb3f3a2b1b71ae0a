import { readJson } from '#/platform/json';
import { network, type Socket } from '#/platform/network';
import { pause } from '#/platform/pause';
import { objectIn } from '#/shared/records/record';

export interface Wanted {
  /** URL of the socket, with the application's key. */
  address: string;
  /** URL that authorises joining a channel. */
  authEndpoint: string;
  token: string;
  channels: readonly string[];
}

type HearEvent = (channel: string, event: string, data: unknown) => void;

const openingLimit = 20_000;
const pongLimit = 30_000;
/** Time without a message after which a ping is sent, in ms, unless the server asks for a shorter time. */
const pingAfter = 120_000;

/**
 * Returns the pause before connecting again: 1, 2, 4 … 60 seconds, plus a random part, so that not all apps
 * reconnect at the same moment.
 */
const waitAfter = (attempts: number) => Math.min(2 ** attempts, 60) * 1000 + Math.floor(Math.random() * 700);

export const decode = (data: unknown) => objectIn(typeof data === 'string' ? readJson(data) : data);

interface LineEvents {
  onUp(): void;
  /** Called when a channel was joined. Its events come from now on. */
  onJoined(): void;
  onLost(): void;
  onEvent: HearEvent;
}

/** One connection in the Pusher protocol. Messages that come after its end are ignored. */
class Line {
  private readonly socket: Socket;
  private readonly channels = new Map<string, object>();
  private id: string | undefined;
  private ended = false;
  private silence = pingAfter;
  private timer: ReturnType<typeof setTimeout>;

  constructor(
    private readonly wanted: Wanted,
    private readonly events: LineEvents,
  ) {
    this.socket = network.openSocket(wanted.address, {
      onMessage: (text) => this.receive(text),
      onClose: () => this.lose(),
    });
    this.timer = setTimeout(() => this.lose(), openingLimit);
    this.follow(wanted.channels);
  }

  follow(wanted: readonly string[]) {
    for (const channel of this.channels.keys()) {
      if (wanted.includes(channel)) continue;
      this.channels.delete(channel);
      if (this.id) this.send('pusher:unsubscribe', { channel });
    }
    for (const channel of wanted) {
      if (this.channels.has(channel)) continue;
      const membership = {};
      this.channels.set(channel, membership);
      if (this.id) void this.join(channel, membership);
    }
  }

  /**
   * Sends a ping, because a dead connection can look open for minutes. Without a reply, the connection is
   * lost.
   */
  check() {
    if (!this.id) return;
    this.send('pusher:ping', {});
    this.limit(pongLimit, () => this.lose());
  }

  close() {
    this.ended = true;
    clearTimeout(this.timer);
    this.socket.close();
  }

  private lose() {
    if (this.ended) return;
    this.close();
    this.events.onLost();
  }

  private limit(milliseconds: number, act: () => void) {
    clearTimeout(this.timer);
    this.timer = setTimeout(act, milliseconds);
  }

  private send(event: string, data: object) {
    this.socket.send(JSON.stringify({ event, data }));
  }

  private receive(text: string) {
    if (this.ended) return;
    const { event, channel, data } = decode(text);
    if (event === 'pusher:connection_established') this.establish(decode(data));
    if (this.id) this.limit(this.silence, () => this.check());
    if (event === 'pusher:ping') this.send('pusher:pong', {});
    if (event === 'pusher_internal:subscription_succeeded') this.events.onJoined();
    if (event === 'pusher:error') console.debug(`====> realtime: ${JSON.stringify(data)}`);
    // Ignores events of the protocol itself, and events that begin with "client-": these come from other
    // users of the channel, and can't be trusted.
    if (typeof event !== 'string' || /^(pusher(_internal)?:|client-)/.test(event)) return;
    if (typeof channel === 'string' && this.channels.has(channel)) this.events.onEvent(channel, event, data);
  }

  private establish({ socket_id: id, activity_timeout: seconds }: Record<string, unknown>) {
    this.id = String(id);
    if (Number(seconds) > 0) this.silence = Math.min(Number(seconds) * 1000, pingAfter);
    this.events.onUp();
    for (const [channel, membership] of this.channels) void this.join(channel, membership);
  }

  private async join(channel: string, membership: object) {
    const isWanted = () => !this.ended && this.channels.get(channel) === membership;
    for (let attempts = 0; isWanted(); attempts++) {
      const auth = await this.authorise(channel);
      if (auth && isWanted()) this.send('pusher:subscribe', { channel, auth });
      if (auth !== undefined) return;
      await pause(waitAfter(attempts));
    }
  }

  /** Returns the signature for joining a channel, "" if the server refuses it, or undefined after a failure. */
  private async authorise(channel: string): Promise<string | undefined> {
    try {
      const answer = await network.fetch(
        new Request(this.wanted.authEndpoint, {
          method: 'POST',
          headers: { Authorization: `Bearer ${this.wanted.token}`, Accept: 'application/json' },
          body: new URLSearchParams({ socket_id: this.id ?? '', channel_name: channel }),
          signal: AbortSignal.timeout(30_000),
        }),
      );
      if (answer.status === 401 || answer.status === 403) return '';
      const { auth } = decode(await answer.text());
      return answer.ok && typeof auth === 'string' ? auth : undefined;
    } catch {
      return undefined;
    }
  }
}

/** Keeps a connection open as long as there are channels to listen to. */
export class RealtimeClient {
  private wanted: Wanted | undefined;
  private line: Line | undefined;
  private waiting: ReturnType<typeof setTimeout> | undefined;
  private attempts = 0;
  /** Whether the connection was lost, so that events may be missing. */
  private wasLost = false;

  /**
   * `onJoined` is called when a channel is joined for the first time, `onBack` when a channel is joined again
   * after a lost connection. In both cases the app has missed the events before.
   */
  constructor(
    private readonly onEvent: HearEvent,
    private readonly onBack: () => void,
    private readonly onJoined: () => void,
  ) {}

  sync(wanted: Wanted | undefined) {
    if (!wanted || !this.isSameLine(wanted)) this.stop();
    this.wanted = wanted;
    if (!wanted) return;
    if (this.line) this.line.follow(wanted.channels);
    else if (this.waiting === undefined) this.connect();
  }

  /** Reconnects without waiting. Called when the app or the network is back. */
  hurry() {
    this.attempts = 0;
    this.line?.check();
    if (this.waiting !== undefined) this.connect();
  }

  private isSameLine({ address, authEndpoint, token }: Wanted) {
    const { wanted } = this;
    return wanted?.address === address && wanted.authEndpoint === authEndpoint && wanted.token === token;
  }

  private stop() {
    clearTimeout(this.waiting);
    this.waiting = undefined;
    this.attempts = 0;
    this.wasLost = false;
    this.line?.close();
    this.line = undefined;
  }

  private connect() {
    clearTimeout(this.waiting);
    this.waiting = undefined;
    if (!this.wanted) return;
    try {
      this.line = new Line(this.wanted, {
        onUp: () => {
          this.attempts = 0;
        },
        onJoined: () => {
          if (this.wasLost) this.onBack();
          else this.onJoined();
          this.wasLost = false;
        },
        onLost: () => this.wait(),
        onEvent: this.onEvent,
      });
    } catch {
      this.wait();
    }
  }

  private wait() {
    this.line = undefined;
    this.wasLost = true;
    this.waiting = setTimeout(() => this.connect(), waitAfter(this.attempts++));
  }
}
