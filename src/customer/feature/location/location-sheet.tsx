import { Fetched } from '#/ui/fetched';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

const sheet = () => import('./location-sheet-view');

/** Lets the customer choose another place, on phones and tablets. */
export const MvLocationSheet = {
  show: () => navigator.sheet(<Fetched load={sheet} values={{}} />, { title: t('mv_loc_title') }),
};
