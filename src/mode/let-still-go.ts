import { when } from 'mobx';

import { opening } from '#/shared/session/opening';
import { endStill } from '#/shared/start/home-snapshot';
import { type Layer, navigator } from '#/ui/navigator';
import { responseTimeout } from '#/ui/reload-if-online';

import { modeController } from './mode-controller';

/** Longest time for which the snapshot of a page covers the starting app, in ms. */
const maxStillTime = 4000;

/**
 * Returns whether a page or panel is neither the home page nor the page "Where do you want the service?". A
 * stored copy of one of these two covers the starting app, and the real page removes it when it is drawn.
 */
const isElsewhere = ({ kind, address = '/' }: Layer) =>
  kind !== 'page' || !/^\/(access-location\b.*)?$/.test(address);

/** Removes the snapshot that covers the starting app, when another page opens or after some seconds. */
export function letStillGo() {
  const { entry } = modeController;
  when(() => modeController.entry !== entry || navigator.layers.some(isElsewhere), endStill);
  // If a link has opened the app, the stored copy can be the page that asks new customers for their place.
  // The app then needs more time to load, because new customers have no stored responses yet.
  setTimeout(endStill, opening.wanted ? responseTimeout : maxStillTime);
}
