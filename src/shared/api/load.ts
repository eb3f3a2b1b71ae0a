import { observable, observableRef, runInAction } from 'mobx';

import { Abandoned } from '#/ui/abandoned';

import { ReadFailure } from './ask';

/**
 * Loads a value. Until the response comes, `preview` can show a stored value; it never replaces a loaded one.
 */
export type Ask<T> = (preview: (stored: T) => void) => Promise<T | ReadFailure | undefined>;

/**
 * A value that is loaded, with the state of its request. A refresh keeps the old value, and shows a message
 * if it fails. The response to an outdated request is dropped.
 */
export class Load<T> {
  @observableRef accessor value: T | undefined;
  @observable accessor loading = false;
  @observable accessor failed = false;
  /** The explanation of the failure for the user, if known. */
  @observable accessor reason: string | undefined;
  private latest = 0;
  private ask: Ask<T> | undefined;

  /** Loads the value by `ask`. Returns undefined if that failed, or if a newer request has begun meanwhile. */
  async from(ask: Ask<T>): Promise<T | undefined> {
    const mine = ++this.latest;
    this.ask = ask;
    this.loading = true;
    // Removes the last failure, so that the page shows during a retry that it is loading.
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
    // Changes everything in one step, so that code which waits for the end of `loading` finds the new value.
    runInAction(() => {
      this.loading = false;
      this.failed = value === undefined;
      this.reason = refusal?.reason;
      if (value !== undefined) this.value = value;
    });
    if (value === undefined && this.value !== undefined) refusal?.tell();
    return value;
  }

  /** Sets a value that the app knows without a request. The response to a running request is dropped. */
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
