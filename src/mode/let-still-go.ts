import { when } from 'mobx';

import { opening } from '#/shared/session/opening';
import { endStill } from '#/shared/start/home-snapshot';
import { type Layer, navigator } from '#/ui/navigator';
import { responseTimeout } from '#/ui/reload-if-online';

import { modeController } from './mode-controller';

/** Longest time that the stored home page covers the starting app, in ms. */
const maxStillTime = 4000;

/**
 * Returns whether this is any page but the home page and "Where do you want the service?". Once these two are
 * drawn, they remove the stored page that covers the app.
 */
const isElsewhere = ({ kind, address = '/' }: Layer) =>
  kind !== 'page' || !/^\/(access-location\b.*)?$/.test(address);

/**
 * Removes the stored page, which covers the app while it starts, when another page opens or after some
 * seconds.
 */
export function letStillGo() {
  const { entry } = modeController;
  when(() => modeController.entry !== entry || navigator.layers.some(isElsewhere), endStill);
  // With a link, the page that covers the app asks a new customer for the place. New customers have no stored
  // responses yet, so loading takes longer.
  setTimeout(endStill, opening.wanted ? responseTimeout : maxStillTime);
}
