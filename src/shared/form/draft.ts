import { observable, observableRef, reaction } from 'mobx';

import { holdAlone } from '#/platform/one-tab';
import { pause } from '#/platform/pause';
import { atStart } from '#/platform/process';
import { orSayWhy, ReadFailure } from '#/shared/api/ask';
import type { Outcome } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { showMessage } from '#/ui/messages';
import type { Layer } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { askAbout, asksToStay, type Leavable } from './ask-to-leave';
import { hasFile, isSame, type Kept, unsent, unsentHere } from './unsent';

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

export interface DraftOptions<Form = Writable> {
  /** It changes something that the server has already. */
  edits?: boolean;
  /** Something new that nobody comes back to: once its page is left, the next one begins with what holds then. */
  endsWithPage?: boolean;
  /** What `begin` remembers of the server, to see what others have changed. It outlives the app with the changes. */
  known?: { current: object };
  /** Whether something new stands on the server already. */
  isThere?: ((form: Form) => Promise<boolean>) | undefined;
}

type Send<Form> = (form: Form, earlier?: Form) => Promise<Outcome>;

/** One try to save a form. It goes on when the form is closed. */
interface Sending {
  /** What had gone out before. */
  readonly before: Values | undefined;
  readonly secrets: Values;
  readonly outcome: Promise<Outcome>;
}

/** What is under way, or nobody can tell of yet, by the drafts' keys. It ends with the session. */
class Sendings extends Map<string, Sending> {}

/** What drafts of the same form want of each other. */
interface Opened extends Leavable {
  resume(): void;
  onOutcome(sending: Sending, isDone: boolean): unknown;
  end(): void;
}

const day = 86_400_000;

/** The forms that are open, by their keys. */
let opened: Map<string, Opened>;
atStart(() => {
  opened = new Map();
  askAbout(() => opened.values());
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
  /** What went out, as long as it may or may not stand on the server. */
  @observableRef private accessor sent: Values | undefined;
  readonly edits: boolean;
  private readonly endsWithPage: boolean;
  private readonly isThere: DraftOptions<Form>['isThere'];
  private readonly known: DraftOptions['known'];
  @observableRef private accessor baseline: Values = {};
  /** Another tab may have the same form open: each keeps its own. */
  private unsent = unsent;
  private lock: ReturnType<typeof holdAlone> | undefined;
  private hasLetGo = false;
  /** What follows once it is saved. Who has only opened the form again goes on with a new one. */
  private onSaved: (() => unknown) | undefined;
  layer: Layer | undefined;
  private disposers: readonly (() => void)[] = [];

  constructor(
    private readonly key: string,
    private readonly begin: () => Promise<Form | ReadFailure | null | undefined> | Form,
    { edits = false, endsWithPage = edits, isThere, known }: DraftOptions<Form> = {},
  ) {
    this.edits = edits;
    this.endsWithPage = endsWithPage;
    this.isThere = isThere;
    this.known = known;
  }

  /** What may differ from that with which it began; nothing where all is as it was. */
  get changes(): Values | undefined {
    const { baseline, sent = {} } = this;
    const written = Object.entries(this.form.value?.written ?? {});
    const changed = written.filter(([name, value]) => name in sent || !isSame(value, baseline[name]));
    return changed.length > 0 ? Object.fromEntries(changed) : undefined;
  }

  get isChanged() {
    return this.changes !== undefined;
  }

  /** Whether nobody knows what became of the last try. */
  get isUnheard() {
    return this.sent !== undefined;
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
    const earlier = opened.get(this.key);
    earlier?.end();
    opened.set(this.key, this);
    this.disposers = [
      reaction(
        () => this.form.value && ([this.changes, this.sent] as const),
        (known) => known && this.keep(...known),
      ),
      layer.onBack(() => asksToStay(this)),
      // A restored text that breaks the page is forgotten, or the page would never open again.
      layer.onBreak(() => this.isRestored && this.keep(undefined)),
    ];
    void layer.result.then(() => {
      this.end();
      if (earlier?.layer !== layer) earlier?.resume();
    });
    void this.load();
  }

  /**
   * Sends it; `send` also gets the form as an earlier visit has sent it, if nobody answered. What follows once the server has
   * taken it follows once, also where that is known only later. What changed elsewhere meanwhile stays.
   */
  async save(send: Send<Form>, next: () => unknown = () => {}): Promise<Outcome> {
    const form = this.form.value;
    if (!form || this.busy) return false;
    this.busy = true;
    this.onSaved = next;
    try {
      const known = await this.hearOfEarlier();
      if (known !== undefined) return known;
      const { key, sent: before } = this;
      const sending: Sending = { before, secrets: { ...form.secrets }, outcome: this.send(form, send) };
      const sendings = find(Sendings);
      sendings.set(key, sending);
      this.sent = this.wanted;
      const hear = async (isDone: boolean) => {
        if (sendings.get(key) === sending) await (opened.get(key) ?? this).onOutcome(sending, isDone);
      };
      const outcome = await sending.outcome;
      // What was mended on the way went out too.
      this.sent = this.wanted;
      if (typeof outcome === 'boolean') await hear(outcome);
      else void outcome.isDone.then(hear);
      return outcome;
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

  /** Begins anew with what the server has made of it; what shows stays until then, and what is written there meanwhile. */
  async reload() {
    const { form, baseline } = this;
    const { value: shown } = form;
    this.busy = true;
    await this.load();
    this.busy = false;
    // Sent once more, its pictures would be there twice.
    if (form.failed) form.value = undefined;
    const since = Object.entries(shown?.written ?? {}).filter(
      ([name, value]) => !isSame(value, baseline[name]) && !hasFile(value),
    );
    if (since.length > 0) form.value?.restore(Object.fromEntries(since));
  }

  /** Shows what has changed on the server meanwhile. What was written here stays, and whoever is just choosing goes on. */
  async follow() {
    const form = this.form.value;
    if (!form || this.busy) return;
    const newest = await this.beginAnew();
    if (!newest || newest instanceof ReadFailure || this.busy || form !== this.form.value) return;
    const { changes = {}, baseline } = this;
    const all = Object.entries(newest.written);
    const news = all.filter(([name, value]) => !(name in changes) && !isSame(value, baseline[name]));
    if (news.length > 0) form.restore(Object.fromEntries(news));
    this.baseline = { ...form.written, ...Object.fromEntries(all.filter(([name]) => name in changes)) };
  }

  /**
   * While it begins anew: others have undone a part of what was changed here. That follows them, and the rest stays. Whoever
   * is saving it looks at it first.
   */
  dropChange(part: string, newest: Form, why: string) {
    const theirs = Object.fromEntries(Object.entries(newest.written).filter(([name]) => name === part));
    this.form.value?.restore(theirs);
    this.baseline = { ...this.baseline, ...theirs };
    this.hasLetGo = true;
    showMessage(why, { type: 'info' });
  }

  /** What has to arrive. Of something new that is all, times that were proposed included. */
  private get wanted(): Values {
    return { ...(this.edits ? this.changes : this.form.value?.written) };
  }

  /** Nothing more goes out before it is known what became of the last try; the same once more is done with that. */
  private async hearOfEarlier() {
    const earlier = find(Sendings).get(this.key);
    const unheard = await earlier?.outcome.catch(() => false);
    if (typeof unheard !== 'object') return undefined;
    const isAgain = earlier !== undefined && this.isAsSent(earlier);
    if (!isAgain) unheard.supersede();
    const isThere = await unheard.look();
    if (isThere !== undefined) return (isAgain && isThere) || undefined;
    showMessage(t(isAgain ? 'change_not_known' : 'change_not_arrived'));
    return false;
  }

  /** An edit changes what the server has now. With something new goes what went out before: that may have arrived. */
  private async send(form: Form, send: Send<Form>) {
    const { sent } = this;
    if (!this.edits && !sent) return send(form);
    const begun = await orSayWhy(this.beginAnew());
    if (!begun || this.hasLetGo) return false;
    begun.restore(this.edits ? { ...this.changes, ...form.secrets } : { ...sent });
    return this.edits ? send(begun) : send(form, begun);
  }

  /** What became of a try. What was written since stays, and whoever has opened the form anew stays there. */
  async onOutcome(sending: Sending, isDone: boolean) {
    find(Sendings).delete(this.key);
    if (!this.layer?.open || !this.form.value) await this.note(sending, isDone);
    else if (!isDone) this.sent = sending.before;
    else if (this.isAsSent(sending)) {
      this.forget();
      if (this.onSaved) await this.onSaved();
      else await (this.edits ? this.reload() : this.startOver());
    } else if (this.edits) {
      this.baseline = { ...this.baseline, ...this.sent };
      this.sent = undefined;
    }
  }

  /** Whether it says what went out then. Who has opened it anew types passwords once more. */
  private isAsSent({ secrets }: Sending) {
    const { sent, wanted, form } = this;
    const typed = Object.entries(form.value?.secrets ?? {});
    // Where nothing was restored nothing counts as sent: who writes the same again wants another one.
    return isSame(wanted, sent) && typed.every(([name, text]) => !text || text === secrets[name]);
  }

  private keep(written: Values | undefined, sent?: Values) {
    this.unsent.keep(this.key, written && { ...written }, sent, this.known?.current);
  }

  private forget() {
    find(Sendings).delete(this.key);
    this.baseline = { ...this.form.value?.written };
    this.isRestored = false;
    this.sent = undefined;
    this.keep(undefined);
  }

  private async load() {
    await this.form.from(async (preview) => {
      await this.waitForEarlier();
      const reading = this.readKept();
      const form = await this.beginAnew();
      if (!form || form instanceof ReadFailure) return form;
      this.baseline = { ...form.written };
      // Right after a sign-in it takes a while to know whose it is, and one can begin to write.
      const isEarly = !this.unsent.knowsWhose;
      if (isEarly) preview(form);
      const kept = await reading;
      if (!kept) return form;
      if (this.edits && isIn(this.baseline, kept)) {
        this.keep(undefined);
        return form;
      }
      try {
        form.restore(isEarly ? { ...kept.values, ...this.changes } : kept.values);
        if (await this.hasArrived(form, kept)) {
          showMessage(t('earlier_one_is_saved'), { type: 'success' });
          this.keep(undefined);
          return this.beginAnew();
        }
        this.isRestored = !isSame({ ...form.written }, this.baseline);
        this.sent = kept.sent;
        if (this.known && kept.known) this.known.current = kept.known;
        return form;
      } catch (error) {
        // An older version of the app has written it.
        console.error(error);
        this.keep(undefined);
        return this.beginAnew();
      }
    });
  }

  /** Whether all that an earlier visit has written has arrived. Who then opens the form anew writes about something else. */
  private async hasArrived(form: Form, { values, sent }: Kept) {
    const isNext = this.layer?.isReopened === false && isSame(values, sent);
    return isNext && (await Promise.race([this.isThere?.(form), pause(3000)])) === true;
  }

  /** Opened again while it is sent, it begins with what comes of that. */
  private async waitForEarlier() {
    const earlier = find(Sendings).get(this.key);
    const outcome = await earlier?.outcome.catch(() => false);
    const isDone = typeof outcome === 'object' ? await Promise.race([outcome.look(), pause(3000)]) : outcome;
    if (earlier && isDone !== undefined) await this.note(earlier, isDone);
  }

  /** For whoever opens the form next. */
  private async note({ before }: Sending, isDone: boolean) {
    const { values, sent } = (await this.unsent.read(this.key)) ?? {};
    if (!sent) return;
    if (!isDone) this.keep(values, before);
    else if (isSame(values, sent)) this.keep(undefined);
  }

  /** What an earlier visit has written. What ends with its page, and nobody came back to for a day, is over. */
  private async readKept() {
    // Its page may be gone by now, and would never let go.
    if (opened.get(this.key) !== this) return undefined;
    this.lock ??= holdAlone(`${this.key} is written`);
    const release = await this.lock;
    // What was begun beside another tab leaves that one's alone, also when both start anew.
    const here = await unsentHere.read(this.key);
    this.unsent = release && !here ? unsent : unsentHere;
    if (this.unsent === unsentHere) {
      release?.();
      this.lock = undefined;
    }
    const kept = here ?? (await this.unsent.read(this.key));
    return kept && this.endsWithPage && Date.now() - kept.at > day ? undefined : kept;
  }

  private async beginAnew() {
    this.hasLetGo = false;
    const form = await this.begin();
    this.isGone = form === null;
    return form ?? undefined;
  }

  /** The same form was open above it, and may have been sent from there. */
  resume() {
    const { layer } = this;
    if (!layer?.open || opened.has(this.key)) return;
    this.form.set(undefined);
    this.layer = undefined;
    this.lock = undefined;
    this.open(layer);
  }

  /** Its page is closed, or another one of this form begins. */
  end() {
    const { key } = this;
    if (opened.get(key) !== this) return;
    opened.delete(key);
    for (const end of this.disposers) end();
    void this.lock?.then((release) => release?.());
    // What is still being sent may fail.
    if (this.endsWithPage && !this.layer?.open && !find(Sendings).has(key)) this.keep(undefined);
  }
}

/** Whether the server has what went out before the app started anew. Of files only the texts that went with them tell. */
function isIn(now: Values, { values, sent }: Kept) {
  const texts = Object.entries(sent ?? {}).filter(([, value]) => !hasFile(value));
  return isSame(values, sent) && texts.length > 0 && texts.every(([name, value]) => isSame(value, now[name]));
}
