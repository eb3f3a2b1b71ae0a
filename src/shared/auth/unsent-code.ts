import { unfinished } from '#/platform/unfinished';

const key = 'first_code_unsent';

/** Stored flag that no code was sent yet, so the page for the code has to send the first one itself. */
export const unsentCode = {
  note: () => unfinished.keep(key, 'yes'),
  get isNoted() {
    return Boolean(unfinished.read(key));
  },
  forget: () => unfinished.forget(key),
};
