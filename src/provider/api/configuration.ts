import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { find } from '#/ui/registry';

import type { ConfigContent } from './config-model';

/** Returns Morvane's current settings for providers, or an empty object until they are loaded. */
export const configuration = (): ConfigContent => find(PvSplashController).configModel.content ?? {};

export const pageLength = () => configuration().paginationLimit ?? 10;
