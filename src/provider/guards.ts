import { morvaneSession } from '#/shared/session/session';
import type { Guard } from '#/ui/page';

/** All but a few pages are for those who are signed in. */
export const forProviders: Guard = () => (morvaneSession.isLoggedIn ? undefined : '/sign-in');

/** Signing in is nothing for those who are signed in. */
export const forGuests: Guard = () => (morvaneSession.isLoggedIn ? '/' : undefined);
