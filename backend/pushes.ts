/**
 * Delivers push messages in memory to listeners registered per device token, and keeps a record of
 * what was sent. A message goes to one token or to a topic, which send resolves to the listening
 * devices that follow it. Following and listening are kept apart, so a device needs both to
 * receive topic messages.
 */
export interface PushData {
  type: string;
  title: string;
  body: string;
  [more: string]: string;
}

export interface PushMessage {
  from?: string;
  data: PushData;
  notification?: { title: string; body: string; image?: string };
}

export type PushTarget = { topic: string } | { token: string };

/** Replaces the phones' push service in tests and browsers. A token stands for a device. */
export class Pushes {
  readonly sent: (PushTarget & { message: PushMessage })[] = [];
  private readonly topics = new Map<string, Set<string>>();
  private readonly devices = new Map<string, Set<(message: PushMessage) => void>>();

  topicsOf(token: string): readonly string[] {
    return [...(this.topics.get(token) ?? [])];
  }

  follow(token: string, topic: string, subscribed = true) {
    // Stores the set even when unsubscribing, so an unknown token ends up with an empty one.
    const topics = this.topics.get(token) ?? new Set();
    this.topics.set(token, topics);
    if (subscribed) topics.add(topic);
    else topics.delete(topic);
  }

  listen(token: string, listener: (message: PushMessage) => void) {
    const listeners = this.devices.get(token) ?? new Set();
    this.devices.set(token, listeners);
    listeners.add(listener);
    // The caller must run the returned function to stop listening; it removes this listener and
    // leaves the device's others.
    return () => void listeners.delete(listener);
  }

  send(data: PushData, target: PushTarget) {
    const notification = {
      title: data.title,
      body: data.body,
      ...(data.image === undefined ? {} : { image: data.image }),
    };
    const from = 'topic' in target ? { from: `/topics/${target.topic}` } : {};
    const message: PushMessage = { ...from, data, notification };
    // Recorded before delivery, so a message that reaches no listener is still in sent.
    this.sent.push({ ...target, message });
    const tokens =
      'token' in target
        ? [target.token]
        : [...this.devices.keys()].filter((token) => this.topics.get(token)?.has(target.topic));
    // Listeners run one after another inside send, before it returns.
    for (const token of tokens) for (const listener of this.devices.get(token) ?? []) listener(message);
  }

  /** Returns one device's messages as a stream for a browser's EventSource. */
  stream(token: string): Response {
    // Does nothing until start replaces it with the function from listen; cancel then removes the
    // listener when the reader goes away.
    let stop = () => {};
    const encoder = new TextEncoder();
    const body = new ReadableStream<Uint8Array>({
      start: (controller) => {
        // A line starting with a colon is a comment that EventSource ignores; it gives the stream
        // some output before the first message.
        controller.enqueue(encoder.encode(': open\n\n'));
        stop = this.listen(token, (message) =>
          controller.enqueue(encoder.encode(`data: ${JSON.stringify(message)}\n\n`)),
        );
      },
      cancel: () => stop(),
    });
    return new Response(body, {
      headers: { 'content-type': 'text/event-stream', 'cache-control': 'no-store' },
    });
  }
}
