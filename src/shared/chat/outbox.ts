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

/** A message that isn't in the conversation yet. */
export class Outgoing {
  readonly key = crypto.randomUUID();
  @observable accessor state: 'waiting' | 'sending' | 'sent' | 'failed' = 'waiting';
  /** Why it failed, as the user reads it. */
  @observable accessor reason: string | undefined;
  /** It is among the messages, whatever the answer to the sending will say. */
  @observable accessor hasArrived = false;
  /** Somebody may have it: there was no answer, or none yet. */
  @observable accessor isUnsure = false;
  /** The newest message when it was sent: it stands below this one. */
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

/** Most lines that break are back after some seconds. */
const looks = [3000, 5000, 10_000, 20_000];

/**
 * What is on its way to a chat, one message after the other. What fails waits there to be sent again; where nobody can
 * say whether it has arrived, the conversation is asked first, so that nothing is sent twice.
 */
export class Outbox {
  @observableRef accessor items: readonly Outgoing[] = [];
  private readonly repo = find(ConversationRepo);
  /** Messages that were found to be one of these. */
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

  /** Sends one again that failed. */
  repeat(outgoing: Outgoing) {
    outgoing.state = 'waiting';
    return this.run();
  }

  /** Puts back what an earlier start of the app couldn't send. */
  restore(written: Written, { after, isUnsure = false }: Partial<Pick<Outgoing, 'after' | 'isUnsure'>>) {
    const outgoing = new Outgoing(written, after);
    outgoing.state = 'failed';
    outgoing.isUnsure = isUnsure;
    this.items = [...this.items, outgoing];
  }

  remove(outgoing: Outgoing) {
    this.items = this.items.filter((other) => other !== outgoing);
  }

  /** Finds those that have arrived among the newest messages. */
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
    // The one that is being sent goes once its answer is here.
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
          // What the other tab was sending may have been this very message.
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
    // It stays until the conversation has it.
    if (await this.messages.refresh()) this.remove(outgoing);
    else outgoing.state = 'sent';
  }

  private fail(outgoing: Outgoing, answer?: Answer) {
    outgoing.state = 'failed';
    outgoing.reason = answer && reasonOf(answer);
    if (answer?.statusCode === 401) ApiChecker.checkApi(answer);
    else if (outgoing.isUnsure) void this.lookFor(outgoing);
  }

  /** Only its answer may have been lost: then it has arrived, and nobody needs to send it again. */
  private async lookFor(outgoing: Outgoing) {
    for (const wait of looks) {
      // oxlint-disable-next-line no-await-in-loop
      await pause(wait);
      if (outgoing.state !== 'failed' || !this.items.includes(outgoing)) return;
      // oxlint-disable-next-line no-await-in-loop
      if (await quietly(() => this.messages.refresh())) return;
    }
  }
}

/** The server lists the kinds of files with two blanks between them. */
function reasonOf(answer: Answer) {
  const message = answer.errors[0]?.message;
  if (message?.includes('png  jpg  jpeg  csv  txt  xlx  xls  pdf')) return t('the_files_types_must_be');
  if (message?.includes('failed to upload')) return t('failed_to_upload');
  return message ?? side().failures.textOf(answer);
}
