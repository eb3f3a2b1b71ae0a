import { tabMemory } from '#/platform/tab-memory';
import type { Guard } from '#/ui/page';

const key = 'sign_in_goes_on';

/** Stores the URL of the page where the sign-in continues, and returns it. */
export function rememberSignInPage(address: string) {
  tabMemory.keep(key, address);
  return address;
}

/**
 * Opens the later pages of a sign-in only in the tab where it began. Otherwise a link with an attacker's
 * phone number could lead there, and sign the user in to the attacker's account.
 */
export const onlyWhereSignInBegan: Guard = (address) =>
  tabMemory.read(key) === address ? undefined : '/sign-in';
