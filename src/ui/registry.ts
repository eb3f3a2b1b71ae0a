import { atStart } from '#/platform/process';

type Class<T> = new () => T;

interface Lifetime {
  /** Keeps the singleton after a sign-out, for data that doesn't belong to the account. */
  keepAtSignOut?: boolean;
  /** Keeps the singleton until the user signs out, even if the language changes. */
  untilSignOut?: boolean;
  /** Deletes the singleton when the customer moves to another zone, where services and prices differ. */
  ofZone?: boolean;
}

const lifetimes = new Map<Class<object>, Lifetime>();
let instances: Map<Class<object>, object>;
atStart(() => {
  instances = new Map();
});

/** Sets when the instance of a class is deleted. The default is when the account or the language changes. */
export function register(type: Class<object>, lifetime: Lifetime) {
  lifetimes.set(type, lifetime);
}

/** Returns the only instance of a class. The first call creates it. */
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

/** Deletes the singletons with data of the previous account or language. */
export function forgetAccount({ signsOut = false } = {}) {
  drop(({ keepAtSignOut, untilSignOut }) => !keepAtSignOut && (signsOut || !untilSignOut));
}

/** Deletes the objects that hold services and prices of the zone that the customer leaves. */
export function forgetZone() {
  drop(({ ofZone = false }) => ofZone);
}

/** Deletes all singletons when the user leaves a role's app, such as the provider's. */
export function forgetRole() {
  drop(() => true);
}
