import { when } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import type { Refusal } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { changeCrm } from '#/shared/crm/crm-answer';
import { find } from '#/ui/registry';
import type { TextKey } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';

/** A job or an invoice for as long as its page is open. */
export abstract class OpenWork<T> {
  /** Null for one that is gone. */
  readonly record = new Load<T | null>();
  protected readonly repo = find(PvCrmRepo);
  private isDeleted = false;

  constructor(readonly id: string) {}

  protected abstract ask(): Promise<T | Refusal | null>;

  async load() {
    // Its page hears of its own deletion, too.
    return this.isDeleted ? undefined : this.record.from(() => this.ask());
  }

  /** Ends when the page shows what has become of it: without an answer nobody knows before. */
  protected async change(request: Promise<Answer>, done?: TextKey) {
    const answer = await changeCrm(request, done);
    if (!answer) void this.load();
    await when(() => !this.record.loading);
    return answer;
  }

  protected async remove(request: Promise<Answer>) {
    this.isDeleted = true;
    this.isDeleted = Boolean(await changeCrm(request, 'crm_deleted'));
    // It may be gone though nobody answered.
    return this.isDeleted || (await this.load()) === null;
  }
}
