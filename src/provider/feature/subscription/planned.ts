import { find } from '#/ui/registry';

import type { Feature } from './plan';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';

/** Returns a click handler for links to a page that needs a feature. Without the feature, a message says so. */
export const ifPlanIncludes = (feature: Feature) => () =>
  find(PvBusinessSubscriptionController).mayUse(feature);
