import { observable } from 'mobx';

import type { Refusal } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';

interface Fillable {
  /** All that stands in the form. */
  readonly content: unknown;
}

/**
 * A form that begins with what the server holds. What is changed in it stays until it is saved, wherever the user goes
 * meanwhile.
 */
export class Draft<Form extends Fillable> {
  readonly form = new Load<Form>();
  @observable accessor busy = false;
  private begun = '';

  constructor(private readonly begin: () => Promise<Form | Refusal | undefined>) {}

  /** Nothing newer takes the place of what isn't saved yet. */
  async open() {
    if (!this.busy && !this.isChanged) await this.startOver();
  }

  /** `send` says whether the server took it. Then the form begins anew with what the server has made of it. */
  async save(send: (form: Form) => Promise<boolean>) {
    const form = this.form.value;
    if (this.busy || !form) return false;
    this.busy = true;
    try {
      const isSaved = await send(form);
      if (isSaved && !(await this.load())) {
        // Sent once more, its pictures would be there twice.
        this.form.set(undefined);
        await this.load();
      }
      return isSaved;
    } finally {
      this.busy = false;
    }
  }

  get isChanged() {
    const form = this.form.value;
    return form !== undefined && stamp(form) !== this.begun;
  }

  /** Forgets what was changed. */
  async startOver() {
    this.form.set(undefined);
    await this.load();
  }

  private load() {
    return this.form.from(async () => {
      const form = await this.begin();
      if (form && 'content' in form) this.begun = stamp(form);
      return form;
    });
  }
}

const stamp = ({ content }: Fillable) => JSON.stringify(content);
