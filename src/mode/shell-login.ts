import { type Answer, succeeded } from '#/shared/api/answer';
import { isUnverified, sendPasswordLogin, tokenOf } from '#/shared/auth/password-sign-in';
import { rememberedSignIn, type SignInSide } from '#/shared/auth/remembered-sign-in';
import { signedIn } from '#/shared/session/account';

import { gateText } from './gate-texts';
import type { Login } from './login-form';

type Outcome = { signedInTo: SignInSide } | { refusedWith: Answer };

/** Signs in to the first of these sides that knows the number and password. */
export async function signInTo(sides: readonly SignInSide[], login: Login): Promise<Outcome> {
  const answers: Answer[] = [];
  for (const side of sides) {
    const answer = await sendPasswordLogin(login.client, side, login);
    const token = tokenOf(answer);
    if (token || isUnverified(answer)) await remember(side, login);
    if (token) {
      await signedIn(token, side === 'serviceman' ? 'serviceman' : 'owner');
      return { signedInTo: side };
    }
    answers.push(answer);
    // Only a refusal says that the account may be another side's.
    if (answer.isFailure) break;
  }
  return {
    refusedWith:
      answers.findLast((answer) => answer.isFailure || answer.message) ?? (answers.at(-1) as Answer),
  };
}

function remember(side: SignInSide, { identity, password, remember }: Login) {
  const kept = rememberedSignIn(side);
  return remember ? kept.save({ number: identity.value, password }) : kept.forget();
}

/** What the form says of a refusal. A success without a token is as good as no answer. */
export function reasonOf(answer: Answer, fallback: string) {
  if (answer.isFailure || succeeded(answer))
    return gateText('Something went wrong. Please check your connection and try again.');
  return answer.message ?? fallback;
}
