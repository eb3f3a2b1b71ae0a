import { when } from 'mobx';

import { opening } from '#/shared/session/opening';
import { endStill } from '#/shared/start/home-snapshot';
import { type Layer, navigator } from '#/ui/navigator';
import { responseTimeout } from '#/ui/start-anew';

import { modeController } from './mode-controller';

/** Longer than any start from stored answers. */
const longest = 4000;

/** Home and the question for the place end their pictures themselves. */
const isElsewhere = ({ kind, address = '/' }: Layer) =>
  kind !== 'page' || !/^\/(access-location\b.*)?$/.test(address);

/** The picture of the first page ends when that is there, and before that as soon as anything else shows. */
export function letStillGo() {
  const { entry } = modeController;
  when(() => modeController.entry !== entry || navigator.layers.some(isElsewhere), endStill);
  // A newcomer has nothing stored, and `RoleApp` says after this time that the line is slow.
  setTimeout(endStill, opening.wanted ? responseTimeout : longest);
}
