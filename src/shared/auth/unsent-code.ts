import { unfinished } from '#/platform/unfinished';

const key = 'first_code_unsent';

/** A note that the next code page has to send the first code itself. It outlives reloads, until a code is sent. */
export const unsentCode = {
  note: () => unfinished.keep(key, 'yes'),
  get isNoted() {
    return Boolean(unfinished.read(key));
  },
  forget: () => unfinished.forget(key),
};
