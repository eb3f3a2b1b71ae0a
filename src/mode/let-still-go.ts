import { when } from 'mobx';

import { opening } from '#/shared/session/opening';
import { endStill } from '#/shared/start/home-snapshot';
import { type Layer, navigator } from '#/ui/navigator';
import { responseTimeout } from '#/ui/reload-if-online';

import { modeController } from './mode-controller';

/** Longest time that the stored page covers the app, in ms. Starts from stored responses take less. */
const maxStillTime = 4000;

/**
 * Whether anything else is open than the home page or the question for the place. These two remove the stored
 * page themselves.
 */
const isElsewhere = ({ kind, address = '/' }: Layer) =>
  kind !== 'page' || !/^\/(access-location\b.*)?$/.test(address);

/**
 * Removes the stored page that covers the app at the start, as soon as anything else than the first page is
 * shown, or after some seconds.
 */
export function letStillGo() {
  const { entry } = modeController;
  when(() => modeController.entry !== entry || navigator.layers.some(isElsewhere), endStill);
  // With a link, the stored page is the question for a new customer's place. New customers have no stored
  // responses, so loading takes longer. After `responseTimeout`, `RoleApp` reports a slow connection.
  setTimeout(endStill, opening.wanted ? responseTimeout : maxStillTime);
}
