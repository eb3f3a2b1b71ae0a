import { SmSplashController } from '#/serviceman/feature/splash/sm-splash-controller';
import { find } from '#/ui/registry';

import type { ConfigContent } from './config-model';

/** The business's settings for servicemen as they are now; without any before the first ones have come. */
export const configuration = (): ConfigContent => find(SmSplashController).configModel.content ?? {};
