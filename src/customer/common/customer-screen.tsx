import { observer } from 'mobx-react-lite';

import type { AllSearchController } from '#/customer/feature/search/all-search-controller';
import { Fetched } from '#/ui/fetched';
import { Screen, type ScreenProps } from '#/ui/screen';
import { layout } from '#/ui/width';

const menuBar = () => import('./desktop/web-menu-bar');
const footer = () => import('./desktop/footer-view');

interface CustomerScreenProps extends Omit<ScreenProps, 'site'> {
  /** The search whose results the page shows; the field in the menu bar then belongs to it. */
  search?: AllSearchController;
}

/** The frame of every page of the customer's app. On a wide window it is the page of a web site, with menus around it. */
export const CustomerScreen = observer(function CustomerScreen({ search, ...screen }: CustomerScreenProps) {
  const site = layout.isDesktop
    ? {
        header: (
          <Fetched
            load={menuBar}
            values={{ search }}
            waiting={<div className="bg-card border-line h-18 shrink-0 border-b" />}
          />
        ),
        footer: <Fetched load={footer} values={{}} waiting={null} />,
      }
    : undefined;
  return <Screen {...screen} site={site} />;
});
