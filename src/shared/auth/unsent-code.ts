import { unfinished } from '#/platform/unfinished';

const key = 'first_code_unsent';

/** Whether the page of a code that opens next has to send the first one itself. Until one is sent that holds, also after a reload. */
export const unsentCode = {
  note: () => unfinished.keep(key, 'yes'),
  get isNoted() {
    return Boolean(unfinished.read(key));
  },
  forget: () => unfinished.forget(key),
};
