import { confirm, type Question } from '#/ui/panels/confirm';

import type { Outcome } from './change';

interface ChangeQuestion extends Question {
  run: () => Promise<Outcome>;
}

/** Asks the user before a change, and returns the outcome of the change; false after a "no". */
export async function changeOnYes({ run, ...question }: ChangeQuestion): Promise<Outcome> {
  let outcome: Outcome = false;
  await confirm({ ...question, run: async () => (outcome = await run()) });
  return outcome;
}
