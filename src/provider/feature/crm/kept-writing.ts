import { observableRef, reaction, when } from 'mobx';

import { preferences } from '#/platform/preferences';
import { isObject } from '#/shared/records/record';
import { crmWritingKey as storageKey } from '#/shared/session/account';

function readAll(): Record<string, unknown> {
  try {
    const all: unknown = JSON.parse(preferences.text(storageKey) ?? '');
    return isObject(all) ? all : {};
  } catch {
    return {};
  }
}

function keep(key: string, written: unknown) {
  const { [key]: before, ...others } = readAll();
  if (written === undefined && before === undefined) return;
  preferences.set(storageKey, JSON.stringify({ ...others, [key]: written }));
}

/** What isn't as it was before. */
export function changesSince<T extends object>(before: T, now: T): Partial<T> {
  const old = new Map<string, unknown>(Object.entries(before));
  const isTouched = ([key, value]: [string, unknown]) =>
    JSON.stringify(value) !== JSON.stringify(old.get(key));
  return Object.fromEntries(Object.entries(now).filter(isTouched)) as Partial<T>;
}

interface Form {
  /** What was written over that with which it began, as JSON takes it. */
  readonly changes: object;
  /** Writes them into a form that has just begun. */
  restore(changes: unknown): void;
}

interface Written {
  /** There as soon as it has begun. */
  readonly form: { readonly value: Form | undefined };
  readonly isChanged: boolean;
}

/** Lets a draft outlive the app: on a small phone a call is enough to end it. Gives back a way to stop. */
export function keepWriting(key: string, draft: Written) {
  const kept = readAll()[key];
  const stops = [
    when(
      () => draft.form.value !== undefined,
      () => kept !== undefined && draft.form.value?.restore(kept),
    ),
    reaction(
      () => (draft.isChanged ? draft.form.value?.changes : undefined),
      (changes) => keep(key, changes),
    ),
  ];
  return () => stops.forEach((stop) => stop());
}

/** What is written in a sheet, which a slip of the finger closes: the next one goes on from there until it is saved. */
export class SheetWriting<Values extends Readonly<Record<string, string | boolean>>> {
  @observableRef accessor values: Values;
  /** Whether an earlier sheet began it. */
  readonly isOld: boolean;

  constructor(
    private readonly key: string,
    private begun: Values,
  ) {
    const kept = readAll()[key];
    this.isOld = isObject(kept);
    this.values = { ...begun, ...(kept as Partial<Values> | undefined) };
  }

  write(change: Partial<Values>) {
    this.values = { ...this.values, ...change };
    const changes = changesSince(this.begun, this.values);
    keep(this.key, Object.keys(changes).length > 0 ? changes : undefined);
  }

  /** Begins with this after all, where nothing is written yet. */
  suggest(values: Partial<Values>) {
    const changes = changesSince(this.begun, this.values);
    this.begun = { ...this.begun, ...values };
    this.values = { ...this.begun, ...changes };
  }

  forget() {
    keep(this.key, undefined);
  }
}
