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

/** A form whose content can be stored until it is sent. The simplest one is `Fields`. */
export interface Writable {
  /** Everything that the user can write or choose in the form, files too; never a password. */
  readonly written: object;
  /** Puts stored changes back into the form's fields. They may come from an older version of the app. */
  restore(changes: Values): void;
  /** Passwords, which are sent with the form but never stored. */
  readonly secrets?: object;
}

export interface DraftOptions<Form = Writable> {
  /** Whether the form changes an existing record. */
  edits?: boolean;
  /** Whether unsent input is deleted when the page closes. The default is the value of `edits`. */
  endsWithPage?: boolean;
  /** State of the record when it was last loaded, to notice changes by others. */
  known?: { current: object };
  /** Checks whether the new record already exists on the server. */
  isThere?: ((form: Form) => Promise<boolean>) | undefined;
}

type Send<Form> = (form: Form, earlier?: Form) => Promise<Outcome>;

/** An attempt to save a form. It continues when the form is closed. */
interface Sending {
  /** The values of an earlier attempt to save the form, if its outcome was unknown. */
  readonly before: Values | undefined;
  readonly secrets: Values;
  readonly outcome: Promise<Outcome>;
}

/** Attempts to save whose outcome isn't known yet. Each map key identifies a form. */
class Sendings extends Map<string, Sending> {}

/** The draft of a form on an open page. */
interface Opened extends Leavable {
  resume(): void;
  onOutcome(sending: Sending, isDone: boolean): unknown;
  end(): void;
}

const day = 86_400_000;

/** The form drafts on open pages. A key names the form and the record that it is about. */
let opened: Map<string, Opened>;
atStart(() => {
  opened = new Map();
  askAbout(() => opened.values());
});

/**
 * A form on an open page. It starts with the server's values and with text that the user hasn't sent yet.
 * Text for a new record stays even if the page, the app or the session ends. Changes to an existing record
 * are deleted when the page closes, so they aren't saved later by mistake. Components use `useDraft`.
 */
export class Draft<Form extends Writable> implements Opened {
  readonly form = new Load<Form>();
  /** Whether the record of the form has been deleted on the server. */
  @observable accessor isGone = false;
  /** Whether the form is being sent, or reloaded after that. */
  @observable accessor busy = false;
  /** Whether the form holds unsent text from the last time that it was open. */
  @observable accessor isRestored = false;
  /** The values that were sent, as long as it is unknown whether the server has them. */
  @observableRef private accessor sent: Values | undefined;
  readonly edits: boolean;
  private readonly endsWithPage: boolean;
  private readonly isThere: DraftOptions<Form>['isThere'];
  private readonly known: DraftOptions['known'];
  @observableRef private accessor baseline: Values = {};
  /** Storage for unsent input: shared by all tabs, or only for this tab. */
  private unsent = unsent;
  private lock: ReturnType<typeof holdAlone> | undefined;
  private hasDroppedChange = false;
  /** Called once the form is saved. Undefined if the form was reopened while it was being saved. */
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

  /** Fields that differ from the server's values, or that were sent without a response. */
  get changes(): Values | undefined {
    const { baseline, sent = {} } = this;
    const written = Object.entries(this.form.value?.written ?? {});
    const changed = written.filter(([name, value]) => name in sent || !isSame(value, baseline[name]));
    return changed.length > 0 ? Object.fromEntries(changed) : undefined;
  }

  get isChanged() {
    return this.changes !== undefined;
  }

  /** Whether the outcome of the last attempt to save is still unknown. */
  get isUnheard() {
    return this.sent !== undefined;
  }

  /** Whether changes would be lost if the user leaves the page. */
  get isAtRisk() {
    return this.edits && this.isChanged && !this.busy && !this.isGone;
  }

  /** Loads the form's values, and starts to store what the user writes. */
  open(layer: Layer) {
    if (this.layer) return;
    this.layer = layer;
    // If React mounts the form again, its new draft replaces the old one.
    const earlier = opened.get(this.key);
    earlier?.end();
    opened.set(this.key, this);
    this.disposers = [
      reaction(
        () => this.form.value && ([this.changes, this.sent] as const),
        (known) => known && this.keep(...known),
      ),
      layer.onBack(() => askBeforeBack(this)),
      // If the restored text makes the page crash, delete it, or the page would crash each time.
      layer.onBreak(() => this.isRestored && this.keep(undefined)),
    ];
    void layer.result.then(() => {
      this.end();
      if (earlier?.layer !== layer) earlier?.resume();
    });
    void this.load();
  }

  /** Saves the form with `send`. `next` runs once the form is known to be saved. */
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
      // `send` may have corrected the form, so note its current values.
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

  /**
   * Loads the form again after it was saved. Meanwhile the old form stays, and text that the user adds is
   * kept.
   */
  async reload() {
    const { form, baseline } = this;
    const { value: shown } = form;
    this.busy = true;
    await this.load();
    this.busy = false;
    // If the saved form can't be reloaded, remove it. Saving it again would upload its pictures twice.
    if (form.failed) form.value = undefined;
    const since = Object.entries(shown?.written ?? {}).filter(
      ([name, value]) => !isSame(value, baseline[name]) && !hasFile(value),
    );
    if (since.length > 0) form.value?.restore(Object.fromEntries(since));
  }

  /** Updates the open form with changes from the server. Fields that the user has changed keep their values. */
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
   * Replaces the user's change of one field by the server's value, and shows the message `why`. Used if
   * somebody else has changed the record, so that the user's change no longer fits. If the form is being
   * saved just then, saving stops, so that the user can look at the form first.
   */
  dropChange(part: string, newest: Form, why: string) {
    const theirs = Object.fromEntries(Object.entries(newest.written).filter(([name]) => name === part));
    this.form.value?.restore(theirs);
    this.baseline = { ...this.baseline, ...theirs };
    this.hasDroppedChange = true;
    showMessage(why, { type: 'info' });
  }

  /** The values to save: all values of a new record, or only the changed ones of an existing record. */
  private get wanted(): Values {
    return { ...(this.edits ? this.changes : this.form.value?.written) };
  }

  /**
   * Before the form is sent again, finds out whether an earlier attempt has saved it. Returns undefined if
   * the form can be sent, true if it is already saved, and false if that is still unknown.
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
   * Sends the form. For an existing record, first loads its newest values, so that changes by others stay.
   * For a new one, `send` also gets the values of an unconfirmed attempt, to avoid a second record.
   */
  private async send(form: Form, send: Send<Form>) {
    const { sent } = this;
    if (!this.edits && !sent) return send(form);
    const begun = await orSayWhy(this.beginAnew());
    if (!begun || this.hasDroppedChange) return false;
    begun.restore(this.edits ? { ...this.changes, ...form.secrets } : { ...sent });
    return this.edits ? send(begun) : send(form, begun);
  }

  /**
   * Handles the outcome of an attempt to save. If the user has changed the form since, it stays open with
   * these changes.
   */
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

  /**
   * Whether the form still holds what was sent. Empty password fields don't count, because passwords aren't
   * restored when the form opens again.
   */
  private isAsSent({ secrets }: Sending) {
    const { sent, wanted, form } = this;
    const typed = Object.entries(form.value?.secrets ?? {});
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
      // Right after a sign-in the account's id isn't known yet, and without it the form's stored text can't
      // be read. So show the form without this text first.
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
        // If the stored values don't fit, because they come from an older version of the app, delete them.
        console.error(error);
        this.keep(undefined);
        return this.beginAnew();
      }
    });
  }

  /**
   * Whether the server already has the form's stored input. Not checked after a page reload, which must keep
   * the input.
   */
  private async hasArrived(form: Form, { values, sent }: Kept) {
    const isNext = this.layer?.isReopened === false && isSame(values, sent);
    return isNext && (await Promise.race([this.isThere?.(form), pause(3000)])) === true;
  }

  /** If the form was closed while it was being saved, waits for the outcome and stores it. */
  private async waitForEarlier() {
    const earlier = find(Sendings).get(this.key);
    const outcome = await earlier?.outcome.catch(() => false);
    const isDone = typeof outcome === 'object' ? await Promise.race([outcome.look(), pause(3000)]) : outcome;
    if (earlier && isDone !== undefined) await this.note(earlier, isDone);
  }

  /** Stores the outcome of an attempt to save, for when the form is opened again. */
  private async note({ before }: Sending, isDone: boolean) {
    const { values, sent } = (await this.unsent.read(this.key)) ?? {};
    if (!sent) return;
    if (!isDone) this.keep(values, before);
    else if (isSame(values, sent)) this.keep(undefined);
  }

  /** Returns the stored text of the form, if it hasn't expired. */
  private async readKept() {
    // A closed page mustn't lock the form for other tabs.
    if (opened.get(this.key) !== this) return undefined;
    this.lock ??= holdAlone(`${this.key} is written`);
    const release = await this.lock;
    // The second tab with this form stores its text separately, also after a reload.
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

  /** Reloads the form after another page with the same form has closed. */
  resume() {
    const { layer } = this;
    if (!layer?.open || opened.has(this.key)) return;
    this.form.set(undefined);
    this.layer = undefined;
    this.lock = undefined;
    this.open(layer);
  }

  /** Stops storing the user's input when the page closes or a new draft takes over. */
  end() {
    const { key } = this;
    if (opened.get(key) !== this) return;
    opened.delete(key);
    for (const end of this.disposers) end();
    void this.lock?.then((release) => release?.());
    // If the form is still being saved, keep the draft: saving may fail, and the user then needs the text.
    if (this.endsWithPage && !this.layer?.open && !find(Sendings).has(key)) this.keep(undefined);
  }
}

/**
 * Whether the server has the values that were sent before the app restarted. Files can't be compared, only
 * texts.
 */
function isIn(now: Values, { values, sent }: Kept) {
  const texts = Object.entries(sent ?? {}).filter(([, value]) => !hasFile(value));
  return isSame(values, sent) && texts.length > 0 && texts.every(([name, value]) => isSame(value, now[name]));
}
