import type { ConfigContent } from '#/customer/api/config-model';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { find } from '#/ui/registry';

/** The business's settings as they are now; without any before the first ones have come. */
export const configuration = (): ConfigContent => find(SplashController).configModel.content ?? {};
