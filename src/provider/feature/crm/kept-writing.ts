import { reaction, when } from 'mobx';

import { preferences } from '#/platform/preferences';
import { atStart } from '#/platform/process';
import type { Draft } from '#/shared/form/draft';
import { isObject } from '#/shared/records/record';
import { morvaneSession } from '#/shared/session/session';

const storageKey = 'crm_writing';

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

interface Form {
  readonly content: unknown;
  /** What was written over that with which it began, as JSON takes it. */
  readonly changes: object;
  /** Writes them into a form that has just begun. */
  restore(changes: unknown): void;
}

/** Lets a draft outlive the app: on a small phone a call is enough to end it. Gives back a way to stop. */
export function keepWriting<F extends Form>(key: string, draft: Draft<F>) {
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

atStart(() => morvaneSession.onSignOut(() => preferences.remove(storageKey)));
