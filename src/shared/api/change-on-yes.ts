import { confirm, type Question } from '#/ui/panels/confirm';

import type { Outcome } from './change';

interface ChangeQuestion extends Question {
  run: () => Promise<Outcome>;
}

/** Asks before a change, and gives what became of it; after a "no" nothing did. */
export async function changeOnYes({ run, ...question }: ChangeQuestion): Promise<Outcome> {
  let outcome: Outcome = false;
  await confirm({ ...question, run: async () => (outcome = await run()) });
  return outcome;
}
