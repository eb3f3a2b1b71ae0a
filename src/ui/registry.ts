import { atStart } from '#/platform/process';

type Class<T> = abstract new (...args: never[]) => T;

interface Recipe {
  make: () => object;
  keepAtSignOut: boolean;
  ofZone: boolean;
}

const recipes = new Map<Class<object>, Recipe>();
let instances: Map<Class<object>, object>;
atStart(() => {
  instances = new Map();
});

/**
 * Says how a shared object is made; the file that holds its class calls this. `keepAtSignOut` marks what belongs to
 * the device, not to the account; `ofZone` marks what holds services, prices and the like of one zone.
 */
export function register<T extends object>(
  type: Class<T>,
  make: () => T,
  { keepAtSignOut = false, ofZone = false } = {},
) {
  recipes.set(type, { make, keepAtSignOut, ofZone });
}

/** The one instance of a registered class, made when first asked for. */
export function find<T extends object>(type: Class<T>): T {
  const known = instances.get(type);
  if (known) return known as T;
  const recipe = recipes.get(type);
  if (!recipe) throw new Error(`${type.name} is not registered`);
  const made = recipe.make();
  instances.set(type, made);
  return made as T;
}

function drop(goes: (recipe: Recipe | undefined) => boolean) {
  for (const [type, instance] of instances) {
    if (!goes(recipes.get(type))) continue;
    instances.delete(type);
    if ('dispose' in instance && typeof instance.dispose === 'function') instance.dispose();
  }
}

/** Forgets all that belongs to the account that signed out. */
export function forgetAccount() {
  drop((recipe) => !recipe?.keepAtSignOut);
}

/** Forgets what is sold in the zone that the customer leaves. */
export function forgetZone() {
  drop((recipe) => recipe?.ofZone ?? false);
}

/** Forgets all that the role app made, when it is left. */
export function forgetRole() {
  drop(() => true);
}
