import { SplashController } from '#/customer/feature/splash/splash-controller';
import { find } from '#/ui/registry';

import type { ConfigContent } from './config-model';

/** The business's settings as they are now; without any before the first ones have come. */
export const configuration = (): ConfigContent => find(SplashController).configModel.content ?? {};
