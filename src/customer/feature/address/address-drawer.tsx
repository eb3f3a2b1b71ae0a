import { Fetched } from '#/ui/fetched';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

const drawer = () => import('./address-selection-drawer');

/**
 * Opens the side panel in which the customer chooses another address. Only the menu bar of wide windows has
 * it.
 */
export const openAddressSelectionDrawer = () =>
  navigator.sheet(<Fetched load={drawer} values={{}} />, {
    title: t('select_your_address'),
    from: 'start',
    width: 500,
  });
