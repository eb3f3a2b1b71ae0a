import { atStart } from '#/platform/process';

type Class<T> = new () => T;

interface Lifetime {
  keepAtSignOut?: boolean;
  untilSignOut?: boolean;
  ofZone?: boolean;
}

const lifetimes = new Map<Class<object>, Lifetime>();
let instances: Map<Class<object>, object>;
atStart(() => {
  instances = new Map();
});

/**
 * Gives a class a lifetime of its own; the file that holds it calls this. `keepAtSignOut` marks what belongs to the
 * device, not to the account; `untilSignOut` what goes only with the user, not where a guest signs in or a session runs
 * out; `ofZone` marks what holds services, prices and the like of one zone.
 */
export function register(type: Class<object>, lifetime: Lifetime) {
  lifetimes.set(type, lifetime);
}

/** The one instance of a class, made when first asked for. */
export function find<T extends object>(type: Class<T>): T {
  const known = instances.get(type);
  if (known) return known as T;
  const made = new type();
  instances.set(type, made);
  return made;
}

function drop(goes: (lifetime: Lifetime) => boolean) {
  for (const [type, instance] of instances) {
    if (!goes(lifetimes.get(type) ?? {})) continue;
    instances.delete(type);
    if ('dispose' in instance && typeof instance.dispose === 'function') instance.dispose();
  }
}

/** Forgets all that belongs to the account; where its user `signsOut`, also what was still under way for him. */
export function forgetAccount({ signsOut = false } = {}) {
  drop(({ keepAtSignOut, untilSignOut }) => !keepAtSignOut && (signsOut || !untilSignOut));
}

/** Forgets what is sold in the zone that the customer leaves. */
export function forgetZone() {
  drop(({ ofZone = false }) => ofZone);
}

/** Forgets all that the role app made, when it is left. */
export function forgetRole() {
  drop(() => true);
}
