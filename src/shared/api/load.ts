import { observable, observableRef, runInAction } from 'mobx';

import { Abandoned } from '#/ui/abandoned';

import { ReadFailure } from './ask';

/** May hand over a stored value first; it shows until the fresh one is here, and never over something newer. */
export type Ask<T> = (preview: (stored: T) => void) => Promise<T | ReadFailure | undefined>;

/**
 * Something that is loaded: at first a placeholder, then the value or a failure with another try. A refresh keeps what
 * is shown, and says in a message when it fails; the answer to an outdated question is dropped.
 */
export class Load<T> {
  @observableRef accessor value: T | undefined;
  @observable accessor loading = false;
  @observable accessor failed = false;
  /** Why it failed, as the user reads it, where that is known. */
  @observable accessor reason: string | undefined;
  private latest = 0;
  private ask: Ask<T> | undefined;

  /** Asks, and resolves to the value when it is still wanted. Undefined from `ask` means a failure. */
  async from(ask: Ask<T>): Promise<T | undefined> {
    const mine = ++this.latest;
    this.ask = ask;
    this.loading = true;
    // Another try shows that it runs.
    this.failed = false;
    const preview = (stored: T) => {
      if (mine === this.latest) this.value ??= stored;
    };
    let answer: T | ReadFailure | undefined;
    try {
      answer = await ask(preview);
    } catch (error) {
      if (error instanceof Abandoned) throw error;
      console.error(error);
    }
    if (mine !== this.latest) return undefined;
    const refusal = answer instanceof ReadFailure ? answer : undefined;
    const value = answer instanceof ReadFailure ? undefined : answer;
    // At once: who waits for the end of the loading wants the fresh value.
    runInAction(() => {
      this.loading = false;
      this.failed = value === undefined;
      this.reason = refusal?.reason;
      if (value !== undefined) this.value = value;
    });
    if (value === undefined && this.value !== undefined) refusal?.tell();
    return value;
  }

  /** Sets what the app knows by itself. A question under way is no longer waited for. */
  set(value: T | undefined) {
    this.latest++;
    this.value = value;
    this.loading = false;
    this.failed = false;
    this.reason = undefined;
  }

  retry() {
    return this.ask ? this.from(this.ask) : Promise.resolve(undefined);
  }
}
