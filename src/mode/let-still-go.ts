import { when } from 'mobx';

import { opening } from '#/shared/session/opening';
import { endStill } from '#/shared/start/home-snapshot';
import { type Layer, navigator } from '#/ui/navigator';
import { responseTimeout } from '#/ui/reload-if-online';

import { modeController } from './mode-controller';

/** Longest time for which the snapshot of a page covers the starting app, in ms. */
const maxStillTime = 4000;

/**
 * Returns whether a page or panel is neither the home page nor the page "Where do you want the service?".
 * When these two are drawn, they themselves remove the snapshot that covers the starting app.
 */
const isElsewhere = ({ kind, address = '/' }: Layer) =>
  kind !== 'page' || !/^\/(access-location\b.*)?$/.test(address);

/** Removes the snapshot that covers the starting app, when another page opens or after some seconds. */
export function letStillGo() {
  const { entry } = modeController;
  when(() => modeController.entry !== entry || navigator.layers.some(isElsewhere), endStill);
  // After a link, the snapshot can show the page that asks new customers for their place. They have no stored
  // responses yet, so give the app more time to load.
  setTimeout(endStill, opening.wanted ? responseTimeout : maxStillTime);
}
