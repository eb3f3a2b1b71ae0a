/*
 * Reads and saves the notification choices for one hearer at a time, turning the server's list
 * into a choices object and back into a request body.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { ask } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { withQuery } from '#/shared/api/path';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { NotificationChoices, NotificationSetups } from './notification-setup';

const base = '/api/v1/provider/configuration';

/** Receiver of the notifications: the owner of the business, or its servicemen. */
export type Hearer = 'provider' | 'serviceman';

export class PvNotificationSetupController {
  private readonly apiClient = find(PvApiClient);

  begin(notification_type: Hearer) {
    const path = withQuery(`${base}/get-notification-setting`, { notification_type });
    return ask(this.apiClient.getData(path), (content) => {
      const topics = NotificationSetups.read(content);
      return topics && new NotificationChoices(topics);
    });
  }

  updateNotificationSetup(hearer: Hearer, choices: NotificationChoices, search: string) {
    // Built once, before sending, so that the check compares the server's state with exactly what
    // went out. That check covers the topics in this body, and other topics may differ.
    const body = choices.bodyFor(search);
    return change(this.apiClient.postData(`${base}/update-notification-status`, body), {
      isDone: () => whether(this.begin(hearer), (now) => now.says(body)),
      doneText: t('updated_successfully'),
    });
  }
}
