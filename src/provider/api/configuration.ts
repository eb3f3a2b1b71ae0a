import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { find } from '#/ui/registry';

import type { ConfigContent } from './config-model';

/** The business's settings for providers as they are now; without any before the first ones have come. */
export const configuration = (): ConfigContent => find(PvSplashController).configModel.content ?? {};

/** How many rows a page of a long list has. */
export const pageLength = () => configuration().paginationLimit ?? 10;
