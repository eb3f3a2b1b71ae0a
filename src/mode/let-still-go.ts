import { when } from 'mobx';

import { opening } from '#/shared/session/opening';
import { endStill } from '#/shared/start/home-snapshot';
import { type Layer, navigator } from '#/ui/navigator';
import { responseTimeout } from '#/ui/reload-if-online';

import { modeController } from './mode-controller';

/** Longest time to show a page's stored copy while the app loads, in ms. */
const maxStillTime = 4000;

/** Returns whether a page or panel is neither the home page nor the page "Where do you want the service?". */
const isElsewhere = ({ kind, address = '/' }: Layer) =>
  kind !== 'page' || !/^\/(access-location\b.*)?$/.test(address);

/** After some seconds at the latest, removes the stored page that is shown while the app loads. */
export function letStillGo() {
  const { entry } = modeController;
  when(() => modeController.entry !== entry || navigator.layers.some(isElsewhere), endStill);
  // Loading takes longer for new customers who open a link: their device has no stored data yet.
  setTimeout(endStill, opening.wanted ? responseTimeout : maxStillTime);
}
