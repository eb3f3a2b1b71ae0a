import { SplashController } from '#/customer/feature/splash/splash-controller';
import { find } from '#/ui/registry';

import type { ConfigContent } from './config-model';

/** Returns Morvane's current settings, or `{}` until they are loaded. */
export const configuration = (): ConfigContent => find(SplashController).configModel.content ?? {};
