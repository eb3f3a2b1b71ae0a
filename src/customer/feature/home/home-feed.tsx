/*
 * Shows the category grid and the popular services at once, and adds the lower sections when the
 * top has had its turn.
 */
import { observer } from 'mobx-react-lite';

import { MvHomeCategoryGrid } from '#/customer/feature/category/home-category-grid';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { pages } from '#/customer/pages';
import { Fetched } from '#/ui/fetched';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { HomeLists } from './home-lists';
import { MvServiceCarousel } from './service-carousel';
import { useLater } from './use-later';

/**
 * Being a dynamic import, this keeps the lower sections out of the first bundle.
 */
const below = () => import('./home-below');

/** Sections of the home page on phones and tablets. A section without content takes no space. */
export const HomeFeed = observer(function HomeFeed() {
  // Both conditions must hold: `isLater` and the end of the first lists. Until then the lower code
  // isn't even requested.
  const isLater = useLater();
  return (
    <>
      <MvHomeCategoryGrid />
      <MvServiceCarousel
        atOnce
        title={t('popular_services')}
        list={find(ServiceController).popularServiceList}
        seeAll={pages.search({ fromPage: 'popular' })}
      />
      {isLater && find(HomeLists).isFirstDone && <Fetched load={below} values={{}} waiting={null} />}
    </>
  );
});
