import { observable, observableRef } from 'mobx';

import { inOneTab } from '#/platform/one-tab';
import { pause } from '#/platform/pause';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { quietly } from '#/shared/api/ask';
import { side } from '#/shared/side/side';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { ConversationData } from './conversation-models';
import { ConversationRepo } from './conversation-repo';
import { filesOf, type Written } from './message-draft';
import { isOwn } from './peer';

/** A message that the user has sent but that isn't among the loaded messages yet. */
export class Outgoing {
  readonly key = crypto.randomUUID();
  @observable accessor state: 'waiting' | 'sending' | 'sent' | 'failed' = 'waiting';
  /** Reason why sending failed, as text for the user. */
  @observable accessor reason: string | undefined;
  /**
   * Whether this message was found among the loaded ones. The response to its request no longer matters then.
   */
  @observable accessor hasArrived = false;
  /** Whether the server may have received the message although no response has arrived. */
  @observable accessor isUnsure = false;
  /** Id of the newest message at the time of sending. The sent message is shown below it. */
  @observable accessor after: string | undefined;

  constructor(
    readonly written: Written,
    after?: string,
  ) {
    this.after = after;
  }

  isLike({ message = '', conversationFiles = [] }: ConversationData) {
    const { text } = this.written;
    return message.trim() === text && conversationFiles.length === filesOf(this.written).length;
  }
}

interface Messages {
  readonly items: readonly ConversationData[] | undefined;
  refresh(): Promise<boolean>;
}

/**
 * Delays before each check whether a failed message has arrived, in ms. Most connections are back within
 * seconds.
 */
const arrivalCheckDelays = [3000, 5000, 10_000, 20_000];

/**
 * Sends the messages of a chat one after the other. If the server may have received a message already, the
 * chat is loaded to check that before the message is sent again.
 */
export class Outbox {
  @observableRef accessor items: readonly Outgoing[] = [];
  private readonly repo = find(ConversationRepo);
  /** Ids of loaded messages that were matched with an outgoing message, so that none is matched twice. */
  private readonly found = new Set<string | undefined>();
  private isRunning = false;

  constructor(
    private readonly channelId: string,
    private readonly messages: Messages,
  ) {}

  send(written: Written) {
    this.items = [...this.items, new Outgoing(written, this.messages.items?.[0]?.id)];
    return this.run();
  }

  repeat(outgoing: Outgoing) {
    outgoing.state = 'waiting';
    return this.run();
  }

  /** Adds a stored message that wasn't sent before the app was closed. */
  restore(written: Written, { after, isUnsure = false }: Partial<Pick<Outgoing, 'after' | 'isUnsure'>>) {
    const outgoing = new Outgoing(written, after);
    outgoing.state = 'failed';
    outgoing.isUnsure = isUnsure;
    this.items = [...this.items, outgoing];
  }

  remove(outgoing: Outgoing) {
    this.items = this.items.filter((other) => other !== outgoing);
  }

  /** Removes messages from the outbox once they appear in the chat. */
  compare(messages: readonly ConversationData[]) {
    for (const outgoing of this.items) {
      if (!outgoing.isUnsure || outgoing.hasArrived) continue;
      const place = messages.findIndex(({ id }) => id === outgoing.after);
      const newer = place < 0 ? messages : messages.slice(0, place);
      const match = newer.findLast(
        (message) => isOwn(message) && !this.found.has(message.id) && outgoing.isLike(message),
      );
      if (!match) continue;
      this.found.add(match.id);
      outgoing.hasArrived = true;
    }
    // Keep a message that is being sent until its response has arrived.
    this.items = this.items.filter(
      ({ state, hasArrived }) => state === 'sending' || (state !== 'sent' && !hasArrived),
    );
  }

  private async run() {
    if (this.isRunning) return;
    this.isRunning = true;
    try {
      for (let next = this.next; next; next = this.next) {
        const outgoing = next;
        outgoing.state = 'sending';
        await inOneTab(`chat-${this.channelId}`, (waited) => {
          // If another tab was sending messages of this chat, it may have sent this one too.
          if (waited) outgoing.isUnsure = true;
          return this.deliver(outgoing);
        });
      }
    } finally {
      this.isRunning = false;
    }
  }

  private get next() {
    return this.items.find(({ state }) => state === 'waiting');
  }

  private async deliver(outgoing: Outgoing) {
    outgoing.state = 'sending';
    outgoing.reason = undefined;
    const mustAsk = outgoing.isUnsure || !this.messages.items;
    const knows = !mustAsk || (await this.messages.refresh());
    if (outgoing.hasArrived) return this.remove(outgoing);
    if (!knows) return this.fail(outgoing);
    outgoing.after = this.messages.items?.[0]?.id;
    outgoing.isUnsure = true;
    const answer = await this.repo.sendMessage(this.channelId, outgoing.written);
    if (!succeeded(answer) && !outgoing.hasArrived) {
      outgoing.isUnsure = answer.isOutage;
      return this.fail(outgoing, answer);
    }
    // The reloaded messages include this one, so remove it here. If reloading fails, keep it until the next
    // successful reload.
    if (await this.messages.refresh()) this.remove(outgoing);
    else outgoing.state = 'sent';
  }

  private fail(outgoing: Outgoing, answer?: Answer) {
    outgoing.state = 'failed';
    outgoing.reason = answer && reasonOf(answer);
    if (answer?.statusCode === 401) ApiChecker.checkApi(answer);
    else if (outgoing.isUnsure) void this.lookFor(outgoing);
  }

  /** Checks a few times whether a failed message has arrived after all: perhaps only the response was lost. */
  private async lookFor(outgoing: Outgoing) {
    for (const wait of arrivalCheckDelays) {
      // oxlint-disable-next-line no-await-in-loop
      await pause(wait);
      if (outgoing.state !== 'failed' || !this.items.includes(outgoing)) return;
      // oxlint-disable-next-line no-await-in-loop
      if (await quietly(() => this.messages.refresh())) return;
    }
  }
}

/**
 * Returns the error text for the user. The server lists the allowed file types with two spaces between them.
 */
function reasonOf(answer: Answer) {
  const message = answer.errors[0]?.message;
  if (message?.includes('png  jpg  jpeg  csv  txt  xlx  xls  pdf')) return t('the_files_types_must_be');
  if (message?.includes('failed to upload')) return t('failed_to_upload');
  return message ?? side().failures.textOf(answer);
}
