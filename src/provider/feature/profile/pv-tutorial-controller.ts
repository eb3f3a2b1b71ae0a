import { succeeded } from '#/shared/api/answer';
import { find } from '#/ui/registry';

import { PvUserProfileController } from './pv-user-profile-controller';
import { PvUserRepo } from './pv-user-repo';

/** Remembers which guided tours and setup steps the provider has completed. */
export class PvTutorialController {
  private readonly profile = find(PvUserProfileController);
  private readonly repo = find(PvUserRepo);
  private readonly seen = new Set<string>();

  isNew(tour: string) {
    return !this.seen.has(tour) && this.profile.providerInfo?.tutorialOptions?.[tour]?.includes('0') === true;
  }

  /** Marks a setup step, such as setting the working hours, as done. Does nothing if it is marked already. */
  async complete(step: string) {
    const known = this.profile.providerInfo?.tutorialOptions?.[step];
    if (!this.seen.has(step) && (!known || known.includes('0'))) await this.updateTutorial(step);
  }

  async updateTutorial(tour: string) {
    this.seen.add(tour);
    const seen = Object.fromEntries([...this.seen].map((each) => [each, '1']));
    const answer = await this.repo.updateTutorial({ ...this.profile.providerInfo?.tutorialOptions, ...seen });
    if (succeeded(answer, 'default_update_200')) await this.profile.getProviderInfo({ reload: true });
  }
}
