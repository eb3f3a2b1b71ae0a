import { observable, observableRef, reaction } from 'mobx';

import { Refusal } from '#/shared/api/ask';
import { lastUnheard, type Unheard } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { morvaneSession } from '#/shared/session/session';
import { confirm } from '#/ui/confirm';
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

interface Kind {
  /** It changes something that the server has already. */
  edits?: boolean;
}

/**
 * A form on an open page. It begins with what the server has now, and with what was written before and never sent: that
 * outlives the page, the app and a session that ran out. Changes to something stored end with their page, or an old one
 * would slip in with the next. Only the form reads it: all else goes by what the server has. Views use `useDraft`.
 */
export class Draft<Form extends Writable> {
  readonly form = new Load<Form>();
  /** There is nothing any more that it could change. */
  @observable accessor isGone = false;
  /** While it is sent, and until the form has begun anew. */
  @observable accessor busy = false;
  /** Whether it goes on with what an earlier visit has written, and perhaps sent. */
  isOld = false;
  private readonly edits: boolean;
  @observableRef private accessor begun: Values = {};
  /** Whether the last try, of which nobody could tell, has saved all that stands here. */
  private isSavedSince: (() => Promise<boolean>) | undefined;
  private layer: Layer | undefined;
  private ends: readonly (() => void)[] = [];

  constructor(
    private readonly key: string,
    private readonly begin: () => Promise<Form | Refusal | null | undefined> | Form,
    { edits = false }: Kind = {},
  ) {
    this.edits = edits;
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

  /** For the page on which it stands, and as long as that is open. */
  open(layer: Layer) {
    if (this.layer) return;
    this.layer = layer;
    this.ends = [
      reaction(
        () => this.form.value && [this.changes],
        (known) => known && unsent.keep(this.key, known[0]),
      ),
      ...(this.edits ? [layer.onBack(() => this.asksToStay(layer))] : []),
    ];
    void layer.result.then(() => this.close());
    void this.load();
  }

  /**
   * Sends it; `send` says whether the server took it, and `leave` follows once it has, also where that is known only
   * later. What changed elsewhere meanwhile stays.
   */
  async save(send: (form: Form) => Promise<boolean>, leave?: () => unknown) {
    const form = this.form.value;
    if (!form || this.busy) return false;
    this.busy = true;
    // Whether it has arrived can only be told of exactly this, times that were proposed included.
    if (!this.edits) unsent.keep(this.key, { ...form.written });
    try {
      // Sent once more, its pictures would be there twice.
      const isSavedSince = this.edits && (await this.isSavedSince?.());
      const newest = isSavedSince || !this.edits ? form : await this.onNewest();
      const before = lastUnheard();
      const isSaved = newest !== undefined && (isSavedSince || (await send(newest)));
      if (isSaved) {
        this.forget();
        leave?.();
      } else if (lastUnheard() !== before) this.heed(lastUnheard(), leave);
      return isSaved;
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

  /** Nobody could tell whether all this is saved. It may turn out to be. */
  private heed(unheard: Unheard | undefined, leave?: () => unknown) {
    const all = () => ({ ...this.form.value?.written, ...this.form.value?.secrets });
    const sent: Values = all();
    const isSent = () => isSame(all(), sent);
    this.isSavedSince = async () => (await unheard?.look()) === true && isSent();
    void unheard?.isDone.then((isDone) => {
      if (!isDone) return;
      if (!isSent()) {
        if (this.edits) this.begun = sent;
        return;
      }
      this.forget();
      // Whoever has tried again leaves with that.
      if (this.busy || !this.layer?.open) return;
      if (leave) leave();
      else if (this.edits) void this.reload();
    });
  }

  private forget() {
    this.begun = { ...this.form.value?.written };
    this.isOld = false;
    unsent.keep(this.key, undefined);
  }

  private async load() {
    await this.form.from(async (preview) => {
      const reading = unsent.read(this.key);
      const form = await this.beginAnew();
      if (!form || form instanceof Refusal) return form;
      this.begun = { ...form.written };
      // Right after a sign-in it takes a while to know whose it is, and one can begin to write.
      const isEarly = !unsent.knowsWhose;
      if (isEarly) preview(form);
      const kept = await reading;
      this.isOld = kept !== undefined;
      if (kept) form.restore(isEarly ? { ...kept, ...this.changes } : kept);
      return form;
    });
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
    if (!this.isChanged || this.busy) return false;
    void confirm({
      title: t('leave_without_saving'),
      description: t('leave_without_saving_hint'),
      yes: t('leave_it'),
      no: t('keep_writing'),
    }).then((leaves) => leaves && layer.close());
    return true;
  }

  private close() {
    for (const end of this.ends) end();
    // Whoever was signed out from outside goes on after the next sign-in.
    if (this.edits && morvaneSession.isLoggedIn) unsent.keep(this.key, undefined);
  }
}
