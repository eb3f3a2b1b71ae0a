import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { news } from '#/shared/news/news';
import { showMessage, snackBarPlace } from '#/ui/messages';
import { t, type TextKey } from '#/ui/texts';

/** What the server says about a change that it refused: first what is wrong with a field. */
export function showCrmError(answer: Answer) {
  const [first] = answer.errors;
  if (answer.statusCode === 401) ApiChecker.checkApi(answer);
  else showMessage(first?.message || answer.message || answer.statusText || t('something_went_wrong'));
}

/** Says that a change has worked, and whatever shows the CRM loads again. */
export function tellCrmChange(done?: TextKey) {
  // Why the try before failed would read as if this one had.
  snackBarPlace.hide();
  if (done) showMessage(t(done), { type: 'success', toast: true });
  news.tell('crm', {});
}

/** Waits for a change, and says how it went. Gives the answer when it worked, and whatever shows the CRM loads again. */
export async function changeCrm(request: Promise<Answer>, done?: TextKey) {
  const answer = await request;
  if (!succeeded(answer)) {
    showCrmError(answer);
    return undefined;
  }
  tellCrmChange(done);
  return answer;
}

/** The same for a deletion. What is gone already, as after a try that got no answer, is as good as deleted. */
export async function deleteInCrm(request: Promise<Answer>, done?: TextKey) {
  const { statusCode } = await request;
  if (statusCode !== 404) return Boolean(await changeCrm(request, done));
  tellCrmChange(done);
  return true;
}
