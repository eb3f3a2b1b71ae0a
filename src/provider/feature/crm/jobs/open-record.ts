import type { Answer } from '#/shared/api/answer';
import type { ReadFailure } from '#/shared/api/ask';
import { type ChangeOptions, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { changeCrm } from '#/shared/crm/change-crm';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';

/** Holds a job or an invoice while its page is open. */
export abstract class OpenRecord<T> {
  /** Null if the record was deleted. */
  readonly record = new Load<T | null>();
  protected readonly repo = find(PvCrmRepo);

  constructor(readonly id: string) {}

  protected abstract ask(): Promise<T | ReadFailure | null>;

  load() {
    return this.record.from(() => this.ask());
  }

  /** Sends a change and then loads the record again, so that the page shows the result. */
  protected async change(
    request: Promise<Answer>,
    isSo: (now: T | null) => boolean,
    doneKey?: TextKey,
    more?: Pick<ChangeOptions, 'subject' | 'lostText'>,
  ) {
    const isDone = () => whether(this.ask(), isSo);
    const outcome = await changeCrm(request, {
      about: { crm: { id: this.id } },
      isDone,
      doneText: doneKey && t(doneKey),
      ...more,
    });
    await this.load();
    return outcome;
  }
}
