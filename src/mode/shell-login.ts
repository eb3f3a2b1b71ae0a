import { type Answer, succeeded } from '#/shared/api/answer';
import { isUnverified, sendPasswordLogin, tokenOf } from '#/shared/auth/password-sign-in';
import { rememberedSignIn, type SignInSide } from '#/shared/auth/remembered-sign-in';
import { signedIn } from '#/shared/session/account';
import { side as running } from '#/shared/side/side';
import { t } from '#/ui/texts';

import { gateText } from './gate-texts';
import type { Login } from './login-form';
import { modeController } from './mode-controller';

type Outcome = { signedInTo: SignInSide } | { refusedWith: Answer };

/**
 * Returns the roles, provider or serviceman, whose accounts the typed phone number or e-mail address can
 * belong to. Servicemen never sign in with an e-mail address.
 */
export const workSides = ({ identity }: Login): SignInSide[] =>
  identity.kind === 'phone' ? ['provider', 'serviceman'] : ['provider'];

/**
 * Tries the given kinds of accounts one after the other, and signs in to the first one that accepts the
 * password.
 */
export async function signInTo(sides: readonly SignInSide[], login: Login): Promise<Outcome> {
  const answers: Answer[] = [];
  for (const side of sides) {
    const answer = await sendPasswordLogin(login.client, side, login);
    const token = tokenOf(answer);
    if (token || isUnverified(answer)) await remember(side, login);
    if (token) {
      // Not awaited, since the account's roles can load in the background.
      void signedIn(token, side === 'serviceman' ? 'serviceman' : 'owner');
      return { signedInTo: side };
    }
    answers.push(answer);
    if (answer.isOutage) break;
  }
  return {
    refusedWith:
      answers.find(isSwitchedOff) ??
      answers.findLast((answer) => answer.isOutage || answer.message) ??
      (answers.at(-1) as Answer),
  };
}

/**
 * Signs in on the sign-in page of the provider's or the serviceman's app. Providers and servicemen often
 * share a phone, so an account of the other role is accepted too and opens its own app.
 */
export async function signInAgain(login: Login, welcome: () => void) {
  const { role } = running();
  const outcome = await signInTo([role], login);
  if ('signedInTo' in outcome) {
    welcome();
    return undefined;
  }
  let { refusedWith } = outcome;
  const others = workSides(login).filter((side) => side !== role);
  if (!refusedWith.isOutage && others.length > 0) {
    const there = await signInTo(others, login);
    if ('signedInTo' in there) {
      modeController.enterMode('provider');
      return undefined;
    }
    if (isSwitchedOff(there.refusedWith)) refusedWith = there.refusedWith;
  }
  return reasonOf(refusedWith, t('wrong_phone_email_or_password'));
}

function remember(side: SignInSide, { identity, password, remember }: Login) {
  const kept = rememberedSignIn(side);
  return remember ? kept.save({ number: identity.value, password }) : kept.forget();
}

/** Returns whether a serviceman's account was switched off. Only the provider can switch it on again. */
const isSwitchedOff = ({ code }: Answer) => code === 'account_disabled_401';

/**
 * Returns the error message for a failed sign-in. A successful response without a token counts as a
 * connection error.
 */
export function reasonOf(answer: Answer, fallback: string) {
  if (answer.isOutage || succeeded(answer))
    return gateText('Something went wrong. Please check your connection and try again.');
  if (isSwitchedOff(answer)) return gateText('Your account has been switched off. Please ask your provider.');
  return answer.message ?? fallback;
}
