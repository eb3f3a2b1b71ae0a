import { atStart } from '#/platform/process';

/** What leads to another role's app by itself, such as a tapped notification, goes this way: forms may ask first. */
export let leaving: { toGo: (go: () => void) => void };
atStart(() => {
  leaving = { toGo: (go) => go() };
});
