/*
 * Joins the shared images with the serviceman's own; on equal names, his own win.
 */
import { picturesIn, SharedImages } from '#/shared/images/pictures';

/**
 * Must end with a slash, because file names are appended directly.
 */
const folder = '/assets/provider/serviceman/images/';

export const Images = {
  ...SharedImages,
  ...picturesIn(folder, [
    'booking',
    'dashboard',
    'earning',
    'history',
    'requests',
    'serviceMan',
    'userBlock',
  ]),
  changeModeIcon: `${folder}mode_icon.png`,
  moree: `${folder}moree.png`,
  service: `${folder}services.png`,
};
