import { observable } from 'mobx';

import { PvApiClient } from '#/provider/api/api-client';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';

/** Moves money between the provider and the platform. */
export class PvTransactionController {
  @observable accessor busy = false;
  private readonly apiClient = find(PvApiClient);

  /** Sets off against each other what the two owe. */
  async adjustTransaction() {
    this.busy = true;
    const answer = await this.apiClient.getData('/api/v1/provider/adjust');
    if (succeeded(answer)) {
      await find(PvUserProfileController).getProviderInfo({ reload: true });
      showMessage(answer.message, { type: 'success', toast: true });
    } else ApiChecker.checkApi(answer);
    this.busy = false;
  }
}
