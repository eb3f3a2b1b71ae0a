import { Fetched } from '#/ui/fetched';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

const drawer = () => import('./address-selection-drawer');

/** Opens a panel at the side of the page in which the customer chooses another place. For wide windows. */
export const openAddressSelectionDrawer = () =>
  navigator.sheet(<Fetched load={drawer} values={{}} />, {
    title: t('select_your_address'),
    from: 'start',
    width: 500,
  });
