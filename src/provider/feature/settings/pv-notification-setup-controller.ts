import { PvApiClient } from '#/provider/api/api-client';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { withQuery } from '#/shared/api/path';
import { Draft } from '#/shared/form/old-draft';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { NotificationChoices, NotificationSetups } from './notification-setup';

const base = '/api/v1/provider/configuration';

/** Whom the news are for: the owner of the business, or those who work for it. */
export type Hearer = 'provider' | 'serviceman';

/** Knows by which ways the provider and the servicemen hear of things. */
export class PvNotificationSetupController {
  private readonly apiClient = find(PvApiClient);
  readonly provider = this.draftFor('provider');
  readonly serviceman = this.draftFor('serviceman');

  private draftFor(notification_type: Hearer) {
    const path = withQuery(`${base}/get-notification-setting`, { notification_type });
    return new Draft(() =>
      ask(this.apiClient.getData(path), (content) => {
        const topics = NotificationSetups.read(content);
        return topics && new NotificationChoices(topics);
      }),
    );
  }

  updateNotificationSetup(hearer: Hearer, search: string) {
    return this[hearer].save(async (choices) => {
      const body = choices.bodyFor(search);
      const answer = await this.apiClient.postData(`${base}/update-notification-status`, body);
      if (!succeeded(answer)) {
        ApiChecker.checkApi(answer);
        return false;
      }
      showMessage(t('updated_successfully'), { type: 'success', toast: true });
      return true;
    });
  }
}
