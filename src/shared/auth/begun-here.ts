import { tabMemory } from '#/platform/tab-memory';
import type { Guard } from '#/ui/page';

const key = 'sign_in_goes_on';

/** Notes the page on which a sign-in goes on. */
export function goesOn(address: string) {
  tabMemory.keep(key, address);
  return address;
}

/**
 * Such a page opens only where the sign-in began, also after a reload. A link could name a stranger's phone: whoever then
 * types the code that he is told would be in the stranger's account.
 */
export const begunHere: Guard = (address) => (tabMemory.read(key) === address ? undefined : '/sign-in');
