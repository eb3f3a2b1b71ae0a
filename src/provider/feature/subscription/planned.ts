import { find } from '#/ui/registry';

import type { Feature } from './plan';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';

/**
 * Returns the `onOpen` callback for a link to a page that needs a feature. If the plan doesn't include the
 * feature, the callback shows a message and the page doesn't open.
 */
export const ifPlanIncludes = (feature: Feature) => () =>
  find(PvBusinessSubscriptionController).mayUse(feature);
