import { tabMemory } from '#/platform/tab-memory';
import type { Guard } from '#/ui/page';

const key = 'sign_in_goes_on';

/** Stores the address of the page where the sign-in continues, and returns it. */
export function rememberSignInPage(address: string) {
  tabMemory.keep(key, address);
  return address;
}

/**
 * Opens later pages of a sign-in only in the tab where it began, also after a reload. Otherwise a link could
 * contain a stranger's phone number: a user who types in the stranger's code would be signed in to the
 * stranger's account.
 */
export const onlyWhereSignInBegan: Guard = (address) =>
  tabMemory.read(key) === address ? undefined : '/sign-in';
