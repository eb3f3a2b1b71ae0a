import { SmSplashController } from '#/serviceman/feature/splash/sm-splash-controller';
import { find } from '#/ui/registry';

import type { ConfigContent } from './config-model';

/** Returns the current settings for servicemen. They are empty until the first response has arrived. */
export const configuration = (): ConfigContent => find(SmSplashController).configModel.content ?? {};
