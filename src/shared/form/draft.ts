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

import { askAbout, askBeforeBack, type Leavable } from './ask-to-leave';
import { hasFile, isSame, type Kept, unsent, unsentHere } from './unsent';

type Values = Readonly<Record<string, unknown>>;

/** A form that a draft can store. The simplest one is `Fields`. */
export interface Writable {
  /** Everything that the user can write or choose in the form, files too; never a password. */
  readonly written: object;
  /** Takes over earlier changes to `written`, maybe stored by an older version of the app. */
  restore(changes: Values): void;
  /** Passwords: they are sent with the form, and never stored. */
  readonly secrets?: object;
}

export interface DraftOptions<Form = Writable> {
  /** Whether the form changes an existing record. */
  edits?: boolean;
  /** Whether the draft is deleted when its page closes, as it is by default for `edits`. */
  endsWithPage?: boolean;
  /** Notes that `begin` takes of the server's record, to see later what others have changed. */
  known?: { current: object };
  /** Checks whether the new record already exists on the server. */
  isThere?: ((form: Form) => Promise<boolean>) | undefined;
}

type Send<Form> = (form: Form, earlier?: Form) => Promise<Outcome>;

/** One try to save a form. It goes on when the form is closed. */
interface Sending {
  /** The values of an earlier try whose outcome was unknown. */
  readonly before: Values | undefined;
  readonly secrets: Values;
  readonly outcome: Promise<Outcome>;
}

/** Tries that are running or have no known outcome yet, by the draft's key. Forgotten when the session ends. */
class Sendings extends Map<string, Sending> {}

/** The part of a draft that other drafts of the same form use. */
interface Opened extends Leavable {
  resume(): void;
  onOutcome(sending: Sending, isDone: boolean): unknown;
  end(): void;
}

const day = 86_400_000;

/** The drafts whose forms are open, by their keys. */
let opened: Map<string, Opened>;
atStart(() => {
  opened = new Map();
  askAbout(() => opened.values());
});

/**
 * A form on an open page. It begins with the server's values and what the user has written earlier without
 * sending it. Text for a new record outlives the page, the app and an expired session. Changes to an existing
 * record end with their page, or an old change would be saved with the next one. Only the form shows its
 * draft: everything else shows the server's values. Components use `useDraft`.
 */
export class Draft<Form extends Writable> implements Opened {
  readonly form = new Load<Form>();
  /** Whether the record that the form would change no longer exists. */
  @observable accessor isGone = false;
  /** Whether the form is being sent, or loaded again after that. */
  @observable accessor busy = false;
  /** Whether the form holds text from an earlier visit. */
  @observable accessor isRestored = false;
  /** The values that were sent, until it is known whether the server has them. */
  @observableRef private accessor sent: Values | undefined;
  readonly edits: boolean;
  private readonly endsWithPage: boolean;
  private readonly isThere: DraftOptions<Form>['isThere'];
  private readonly known: DraftOptions['known'];
  @observableRef private accessor baseline: Values = {};
  /** The store of this draft. If another tab has the same form open, each tab uses its own. */
  private unsent = unsent;
  private lock: ReturnType<typeof holdAlone> | undefined;
  private hasDroppedChange = false;
  /** Runs once the form is saved. Undefined if only an earlier visit sent it: then the form starts anew. */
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

  /** Fields that differ from the server's values, or may differ because a try has no known outcome. */
  get changes(): Values | undefined {
    const { baseline, sent = {} } = this;
    const written = Object.entries(this.form.value?.written ?? {});
    const changed = written.filter(([name, value]) => name in sent || !isSame(value, baseline[name]));
    return changed.length > 0 ? Object.fromEntries(changed) : undefined;
  }

  get isChanged() {
    return this.changes !== undefined;
  }

  /** Whether the last try has no known outcome yet. */
  get isUnheard() {
    return this.sent !== undefined;
  }

  /** Whether leaving the page would lose changes. */
  get isAtRisk() {
    return this.edits && this.isChanged && !this.busy && !this.isGone;
  }

  /** Connects the draft to the page or panel that shows it, until that closes. */
  open(layer: Layer) {
    if (this.layer) return;
    this.layer = layer;
    // If a part of the page is drawn anew, its new draft takes over from the old one.
    const earlier = opened.get(this.key);
    earlier?.end();
    opened.set(this.key, this);
    this.disposers = [
      reaction(
        () => this.form.value && ([this.changes, this.sent] as const),
        (known) => known && this.keep(...known),
      ),
      layer.onBack(() => askBeforeBack(this)),
      // If restored text makes the page crash, it is deleted, or the page would crash each time.
      layer.onBreak(() => this.isRestored && this.keep(undefined)),
    ];
    void layer.result.then(() => {
      this.end();
      if (earlier?.layer !== layer) earlier?.resume();
    });
    void this.load();
  }

  /**
   * Sends the form. `send` also gets the form of an earlier try whose outcome is unknown. Once the form is
   * saved, `next` runs, even if a later check finds that out. What others have changed meanwhile stays.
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
      // `send` may have corrected or added values, which were sent too.
      this.sent = this.wanted;
      if (typeof outcome === 'boolean') await hear(outcome);
      else void outcome.isDone.then(hear);
      return outcome;
    } finally {
      this.busy = false;
    }
  }

  /** Deletes what the user has written, and loads the form again. */
  async startOver() {
    this.forget();
    this.form.set(undefined);
    await this.load();
  }

  /** Loads the form again after it was saved. Until then the old one stays, and what is written there is kept. */
  async reload() {
    const { form, baseline } = this;
    const { value: shown } = form;
    this.busy = true;
    await this.load();
    this.busy = false;
    // After a failed reload the old form must go: sent again, it would add its pictures twice.
    if (form.failed) form.value = undefined;
    const since = Object.entries(shown?.written ?? {}).filter(
      ([name, value]) => !isSame(value, baseline[name]) && !hasFile(value),
    );
    if (since.length > 0) form.value?.restore(Object.fromEntries(since));
  }

  /** Updates the open form with changes from the server. Fields that the user has changed stay. */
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
   * Replaces the user's change of one field by the server's value, because others have settled that field.
   * `begin` calls this. If the form is just being saved, that stops, so that the user can look at it first.
   */
  dropChange(part: string, newest: Form, why: string) {
    const theirs = Object.fromEntries(Object.entries(newest.written).filter(([name]) => name === part));
    this.form.value?.restore(theirs);
    this.baseline = { ...this.baseline, ...theirs };
    this.hasDroppedChange = true;
    showMessage(why, { type: 'info' });
  }

  /** The values to save: all of a new record, only the changed ones of an existing record. */
  private get wanted(): Values {
    return { ...(this.edits ? this.changes : this.form.value?.written) };
  }

  /**
   * Finds out what became of an earlier try before anything else is sent. Returns true if that has saved the
   * same form, false if its outcome is still unknown, and undefined if the form can be sent.
   */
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

  /**
   * Sends an edit as changes to the server's newest values, and a new record with the values of an earlier
   * try, which may have arrived.
   */
  private async send(form: Form, send: Send<Form>) {
    const { sent } = this;
    if (!this.edits && !sent) return send(form);
    const begun = await orSayWhy(this.beginAnew());
    if (!begun || this.hasDroppedChange) return false;
    begun.restore(this.edits ? { ...this.changes, ...form.secrets } : { ...sent });
    return this.edits ? send(begun) : send(form, begun);
  }

  /** Handles the outcome of a try. If the user has written more since, the form stays open with that. */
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

  /** Whether the form still holds what was sent. After a reopening passwords are empty, and don't count. */
  private isAsSent({ secrets }: Sending) {
    const { sent, wanted, form } = this;
    const typed = Object.entries(form.value?.secrets ?? {});
    // If nothing was restored, `sent` is undefined: an equal form is then meant as another record.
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
      // Right after a sign-in the account's id isn't known yet, so its stored text comes later than the form.
      const isEarly = !this.unsent.knowsUser;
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
        // The stored values come from an older version of the app.
        console.error(error);
        this.keep(undefined);
        return this.beginAnew();
      }
    });
  }

  /**
   * Whether the server has all that an earlier visit has written, so that the form can start empty. Always
   * false after a reload: the user goes on with the same text then.
   */
  private async hasArrived(form: Form, { values, sent }: Kept) {
    const isNext = this.layer?.isReopened === false && isSame(values, sent);
    return isNext && (await Promise.race([this.isThere?.(form), pause(3000)])) === true;
  }

  /** If an earlier visit's try is still running, waits for its outcome and stores that. */
  private async waitForEarlier() {
    const earlier = find(Sendings).get(this.key);
    const outcome = await earlier?.outcome.catch(() => false);
    const isDone = typeof outcome === 'object' ? await Promise.race([outcome.look(), pause(3000)]) : outcome;
    if (earlier && isDone !== undefined) await this.note(earlier, isDone);
  }

  /** Stores the outcome of a try for the next visit of the form. */
  private async note({ before }: Sending, isDone: boolean) {
    const { values, sent } = (await this.unsent.read(this.key)) ?? {};
    if (!sent) return;
    if (!isDone) this.keep(values, before);
    else if (isSame(values, sent)) this.keep(undefined);
  }

  /** Reads what an earlier visit has written. A draft that ends with its page expires after a day. */
  private async readKept() {
    // If the page has closed by now, nothing would release the lock.
    if (opened.get(this.key) !== this) return undefined;
    this.lock ??= holdAlone(`${this.key} is written`);
    const release = await this.lock;
    // A form that was also open in another tab keeps using this tab's store, even after both tabs reload.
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
    this.hasDroppedChange = false;
    const form = await this.begin();
    this.isGone = form === null;
    return form ?? undefined;
  }

  /** Loads the form again when the same form on a page above has closed, since that may have sent it. */
  resume() {
    const { layer } = this;
    if (!layer?.open || opened.has(this.key)) return;
    this.form.set(undefined);
    this.layer = undefined;
    this.lock = undefined;
    this.open(layer);
  }

  /** Ends the draft because its page has closed or a new draft of the same form takes over. */
  end() {
    const { key } = this;
    if (opened.get(key) !== this) return;
    opened.delete(key);
    for (const end of this.disposers) end();
    void this.lock?.then((release) => release?.());
    // A try that is still running may fail, and then needs the draft.
    if (this.endsWithPage && !this.layer?.open && !find(Sendings).has(key)) this.keep(undefined);
  }
}

/** Whether the server has what was sent before the app restarted. Only texts can be compared, no files. */
function isIn(now: Values, { values, sent }: Kept) {
  const texts = Object.entries(sent ?? {}).filter(([, value]) => !hasFile(value));
  return isSame(values, sent) && texts.length > 0 && texts.every(([name, value]) => isSame(value, now[name]));
}
