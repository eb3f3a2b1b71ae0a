import { Fetched } from '#/ui/fetched';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

const drawer = () => import('./address-selection-drawer');

/** Opens the choice of another place beside the page, on wide windows. */
export const openAddressSelectionDrawer = () =>
  navigator.sheet(<Fetched load={drawer} values={{}} />, {
    title: t('select_your_address'),
    from: 'start',
    width: 500,
  });
