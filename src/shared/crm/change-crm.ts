import type { Answer } from '#/shared/api/answer';
import { change, type ChangeOptions } from '#/shared/api/change';
import { showMessage } from '#/ui/messages';

/** What is wrong with a field says more than the sentence about the whole. */
function sayWhy({ statusCode, errors: [first], message }: Answer) {
  const reason = first?.message || message;
  if (!reason || statusCode === 401) return false;
  showMessage(reason);
  return true;
}

/** A change in the CRM, where one record shows in many places. */
export const changeCrm = (request: Promise<Answer>, { refused, ...how }: ChangeOptions = {}) =>
  change(request, {
    about: { crm: {} },
    refused: (answer) => refused?.(answer) || sayWhy(answer),
    ...how,
  });
