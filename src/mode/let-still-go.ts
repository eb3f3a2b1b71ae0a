import { when } from 'mobx';

import { endStill } from '#/shared/start/still';
import { type Layer, navigator } from '#/ui/navigator';

import { modeController } from './mode-controller';

/** Longer than any start from stored answers. */
const longest = 4000;

const isElsewhere = ({ kind, address = '/' }: Layer) => kind !== 'page' || address !== '/';

/** The still of home ends when home is there, and before that as soon as anything else shows. */
export function letStillGo() {
  const { entry } = modeController;
  when(() => modeController.entry !== entry || navigator.layers.some(isElsewhere), endStill);
  setTimeout(endStill, longest);
}
