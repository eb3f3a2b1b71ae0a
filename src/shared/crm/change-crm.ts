import type { Answer } from '#/shared/api/answer';
import { change, type ChangeOptions } from '#/shared/api/change';
import { showMessage } from '#/ui/messages';

/** Shows why the server refused a change. The error of a single field is preferred, since it says more. */
function sayWhy({ statusCode, errors: [first], message }: Answer) {
  const reason = first?.message || message;
  if (!reason || statusCode === 401) return false;
  showMessage(reason);
  return true;
}

/** Changes something in the CRM. All pages with CRM data load again, because one record is shown on many of them. */
export const changeCrm = (request: Promise<Answer>, { refused, ...how }: ChangeOptions = {}) =>
  change(request, {
    about: { crm: {} },
    refused: (answer) => refused?.(answer) || sayWhy(answer),
    ...how,
  });
