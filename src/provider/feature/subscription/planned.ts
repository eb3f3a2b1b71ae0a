import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import type { Feature } from './plan';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';

/** For what only a plan with this feature opens. */
export const planned = (feature: Feature, page: string) => () => {
  if (find(PvBusinessSubscriptionController).mayUse(feature)) navigator.to(page);
};
