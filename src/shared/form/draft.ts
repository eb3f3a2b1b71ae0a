import { observable, observableRef, reaction } from 'mobx';

import { holdAlone } from '#/platform/one-tab';
import { pause } from '#/platform/pause';
import { atStart } from '#/platform/process';
import { Refusal } from '#/shared/api/ask';
import type { Outcome } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { morvaneSession } from '#/shared/session/session';
import { confirm } from '#/ui/confirm';
import { leaving } from '#/ui/leaving';
import type { Layer } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { isSame, unsent } from './unsent';

type Values = Readonly<Record<string, unknown>>;

/** What a draft keeps of a form. The simplest one is `Fields`. */
export interface Writable {
  /** All that the user can write or choose in it, files too; never a password. */
  readonly written: object;
  /** Takes over those parts of `written` that an earlier one had changed. An older version of the app may have kept them. */
  restore(changes: Values): void;
  /** Passwords: they go out with the rest, and are never kept. */
  readonly secrets?: object;
}

export interface Kind {
  /** It changes something that the server has already. */
  edits?: boolean;
  /** Something new that nobody comes back to: once its page is left, the next one begins with what holds then. */
  isBrief?: boolean;
}

type Send<Form> = (form: Form, earlier?: Form) => Promise<Outcome>;

/** One try to save a form. It goes on when the form is closed. */
interface Sending {
  readonly by: object;
  readonly all: Values;
  readonly outcome: Promise<Outcome>;
}

/** What drafts of the same form want of each other. */
interface Opened {
  readonly isAtRisk: boolean;
  hasArrived(sending: Sending, follow?: () => unknown): unknown;
  giveWay(): void;
}

const day = 86_400_000;

/** By the drafts' keys: what is under way, or nobody can tell of yet, and the forms that are open. */
let sendings: Map<string, Sending>;
let opened: Map<string, Opened>;
atStart(() => {
  sendings = new Map();
  opened = new Map();
  leaving.toGo = (go) => {
    if (![...opened.values()].some((draft) => draft.isAtRisk)) go();
    else void askToLeave().then((leaves) => leaves && go());
  };
});

/**
 * A form on an open page. It begins with what the server has now, and with what was written before and never sent: that
 * outlives the page, the app and a session that ran out. Changes to something stored end with their page, or an old one
 * would slip in with the next. Only the form reads it: all else goes by what the server has. Views use `useDraft`.
 */
export class Draft<Form extends Writable> implements Opened {
  readonly form = new Load<Form>();
  /** There is nothing any more that it could change. */
  @observable accessor isGone = false;
  /** While it is sent, and until the form has begun anew. */
  @observable accessor busy = false;
  /** Whether it goes on with what an earlier visit has written. */
  @observable accessor isRestored = false;
  /** What went out, and nobody knows what became of it. */
  @observableRef private accessor sent: object | undefined;
  private readonly edits: boolean;
  private readonly isBrief: boolean;
  @observableRef private accessor begun: Values = {};
  /** As an earlier visit has sent it. */
  private earlier: Form | undefined;
  /** Another tab may have the same form open, and keeps what is written there. */
  private isKept = true;
  private release: (() => void) | undefined;
  private layer: Layer | undefined;
  private ends: readonly (() => void)[] = [];

  constructor(
    private readonly key: string,
    private readonly begin: () => Promise<Form | Refusal | null | undefined> | Form,
    { edits = false, isBrief = edits }: Kind = {},
  ) {
    this.edits = edits;
    this.isBrief = isBrief;
  }

  /** What was written over that with which it began; nothing where all is as it was. */
  get changes(): Values | undefined {
    const written = Object.entries(this.form.value?.written ?? {});
    const changed = written.filter(([name, value]) => !isSame(value, this.begun[name]));
    return changed.length > 0 ? Object.fromEntries(changed) : undefined;
  }

  get isChanged() {
    return this.changes !== undefined;
  }

  /** What has to arrive. Of something new that is all, times that were proposed included. */
  private get wanted(): Values | undefined {
    return this.edits ? this.changes : { ...this.form.value?.written };
  }

  /** Whether just this went out before. */
  private get isSent() {
    return this.sent !== undefined && isSame(this.wanted, this.sent);
  }

  /** Whether leaving would lose something. */
  get isAtRisk() {
    return this.edits && this.isChanged && !this.busy && !this.isGone;
  }

  /** For the page on which it stands, and as long as that is open. */
  open(layer: Layer) {
    if (this.layer) return;
    this.layer = layer;
    // A part of a page that was drawn anew goes on with what the one before has kept.
    opened.get(this.key)?.giveWay();
    opened.set(this.key, this);
    this.ends = [
      reaction(
        () => this.form.value && ([this.isSent ? this.wanted : this.changes, this.isSent] as const),
        (known) => known && this.keep(...known),
      ),
      layer.onBack(() => this.asksToStay(layer)),
      // What breaks its page today would do so for ever.
      layer.onBreak(() => this.isRestored && this.keep(undefined)),
    ];
    void layer.result.then(() => this.close());
    void this.load();
  }

  /**
   * Sends it; `send` also gets the form as an earlier visit has sent it, if nobody answered. What follows once the server has
   * taken it follows once, also where that is known only later. What changed elsewhere meanwhile stays.
   */
  async save(send: Send<Form>, follow?: () => unknown): Promise<Outcome> {
    const form = this.form.value;
    if (!form || this.busy) return false;
    this.busy = true;
    const { all } = this;
    const sending = { by: this, all, outcome: this.send(form, send, sendings.get(this.key)) };
    sendings.set(this.key, sending);
    try {
      return await this.heed(sending, follow);
    } finally {
      this.busy = false;
    }
  }

  /** Forgets what was written. */
  async startOver() {
    this.forget();
    this.form.set(undefined);
    await this.load();
  }

  /** Begins anew with what the server has made of it; what shows stays until then. */
  async reload() {
    this.busy = true;
    await this.load();
    this.busy = false;
    // Sent once more, its pictures would be there twice.
    if (this.form.failed) this.form.set(undefined);
  }

  /** Shows what has changed on the server meanwhile. What was written here stays, and whoever is just choosing goes on. */
  async follow() {
    const form = this.form.value;
    if (!form || this.busy) return;
    const newest = await this.beginAnew();
    if (!newest || newest instanceof Refusal || this.busy || form !== this.form.value) return;
    const { changes = {}, begun } = this;
    const all = Object.entries(newest.written);
    const news = all.filter(([name, value]) => !(name in changes) && !isSame(value, begun[name]));
    if (news.length > 0) form.restore(Object.fromEntries(news));
    this.begun = { ...form.written, ...Object.fromEntries(all.filter(([name]) => name in changes)) };
  }

  private get all(): Values {
    return { ...this.form.value?.written, ...this.form.value?.secrets };
  }

  private async send(form: Form, send: Send<Form>, before: Sending | undefined) {
    this.sent = this.wanted;
    const known = await before?.outcome;
    const unheard = typeof known === 'object' ? known : undefined;
    // Sent once more, its pictures would be there twice.
    if (this.edits && (await unheard?.look()) && isSame(this.all, before?.all)) return true;
    const newest = this.edits ? await this.onNewest() : form;
    if (!newest) return unheard ?? false;
    // Whoever tries again hears of that alone.
    unheard?.hush();
    return send(newest, this.earlier);
  }

  /** Waits until it is known what became of it, or that nobody can tell yet. */
  private async heed(sending: Sending, follow?: () => unknown) {
    const { key } = this;
    const isLast = () => sendings.get(key) === sending && sendings.delete(key);
    let outcome: Outcome = false;
    try {
      outcome = await sending.outcome;
    } finally {
      if (typeof outcome === 'boolean') isLast();
    }
    if (outcome === true) {
      this.forget();
      await follow?.();
    } else if (outcome)
      void outcome.isDone.then((isDone) => {
        if (isLast() && isDone) void (opened.get(key) ?? this).hasArrived(sending, follow);
      });
    else this.sent = undefined;
    return outcome;
  }

  /** What is known only now. What was written since stays, and whoever has opened the form anew stays there. */
  async hasArrived(sending: Sending, follow?: () => unknown) {
    const isMine = sending.by === this;
    if (!this.layer?.open || !this.form.value) await this.forgetSent();
    else if (isMine ? isSame(this.all, sending.all) : this.isSent) {
      this.forget();
      if (isMine && follow) await follow();
      else await (this.edits ? this.reload() : this.startOver());
    } else if (this.edits) this.begun = sending.all;
  }

  private keep(written: object | undefined, isSent = false) {
    if (this.isKept) unsent.keep(this.key, written && { ...written }, { isSent });
  }

  private forget() {
    this.begun = { ...this.form.value?.written };
    this.isRestored = false;
    this.sent = undefined;
    this.earlier = undefined;
    this.keep(undefined);
  }

  private async load() {
    await this.form.from(async (preview) => {
      await this.waitForEarlier();
      const reading = this.readKept();
      const form = await this.beginAnew();
      if (!form || form instanceof Refusal) return form;
      this.begun = { ...form.written };
      // Right after a sign-in it takes a while to know whose it is, and one can begin to write.
      const isEarly = !unsent.knowsWhose;
      if (isEarly) preview(form);
      const kept = await reading;
      if (!kept) return form;
      try {
        form.restore(isEarly ? { ...kept.values, ...this.changes } : kept.values);
        this.isRestored = !isSame({ ...form.written }, this.begun);
        if (kept.isSent) await this.restoreSent(kept.values);
        return form;
      } catch (error) {
        // An older version of the app has written it.
        console.error(error);
        this.keep(undefined);
        return this.beginAnew();
      }
    });
  }

  private async restoreSent(values: Values) {
    this.sent = values;
    const earlier = this.edits ? undefined : await this.beginAnew();
    if (!earlier || earlier instanceof Refusal) return;
    earlier.restore(values);
    this.earlier = earlier;
  }

  /** Opened again while it is sent, it begins with what comes of that. */
  private async waitForEarlier() {
    const outcome = await sendings.get(this.key)?.outcome.catch(() => false);
    const isUnheard = typeof outcome === 'object';
    if (isUnheard && (await Promise.race([outcome.look(), pause(3000)]))) await this.forgetSent();
  }

  /** What is kept, if nothing was written since it went out. */
  private async forgetSent() {
    if ((await unsent.read(this.key))?.isSent) unsent.keep(this.key, undefined);
  }

  /** What an earlier visit has written. What ends with its page, and nobody came back to for a day, is over. */
  private async readKept() {
    this.release ??= await holdAlone(`${this.key} is written`);
    this.isKept = this.release !== undefined;
    const kept = this.isKept ? await unsent.read(this.key) : undefined;
    return kept && this.isBrief && Date.now() - kept.at > day ? undefined : kept;
  }

  private async beginAnew() {
    const form = await this.begin();
    this.isGone = form === null;
    return form ?? undefined;
  }

  private async onNewest() {
    const newest = await this.beginAnew();
    if (newest instanceof Refusal) newest.tell();
    if (!newest || newest instanceof Refusal) return undefined;
    newest.restore({ ...this.changes, ...this.form.value?.secrets });
    return newest;
  }

  private asksToStay(layer: Layer) {
    if (!this.isAtRisk) return false;
    void askToLeave().then((leaves) => leaves && layer.close());
    return true;
  }

  /** Another one of this form begins. */
  giveWay() {
    if (this.layer?.open) this.stop();
    else this.close();
  }

  private stop() {
    for (const end of this.ends) end();
    this.release?.();
  }

  private close() {
    const { key } = this;
    if (opened.get(key) !== this) return;
    opened.delete(key);
    this.stop();
    // Whoever was signed out from outside goes on after the next sign-in, and what is still being sent may fail.
    if (this.isBrief && morvaneSession.isLoggedIn && !sendings.has(key)) this.keep(undefined);
  }
}

const askToLeave = () =>
  confirm({
    title: t('leave_without_saving'),
    description: t('leave_without_saving_hint'),
    yes: t('leave_it'),
    no: t('keep_writing'),
  });
