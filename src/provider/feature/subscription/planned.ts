import { find } from '#/ui/registry';

import type { Feature } from './plan';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';

/** Before a page that only a plan with this feature opens: whoever lacks it stays, and reads why. */
export const planned = (feature: Feature) => () => find(PvBusinessSubscriptionController).mayUse(feature);
