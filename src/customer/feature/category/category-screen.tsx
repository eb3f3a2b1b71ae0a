/*
 * Shows either all categories or those of one campaign in the same grid. The choice decides three
 * things together: which request runs, which `Load` is watched and where a tile leads. Campaign
 * tiles open the plain sub-category page with the name in the address, the others the page with
 * the category strip.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { pages } from '#/customer/pages';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { CategoryController } from './category-controller';
import { CategoryGrid } from './category-grid';
import { categoryPage } from './home-category-grid';

interface CategoryScreenProps {
  /** "fromCampaign" to show only the categories that a campaign makes cheaper. */
  fromPage?: string;
  campaignId?: string;
}

/** Page of all categories, or of those in a campaign. */
export default observer(function CategoryScreen({ fromPage, campaignId = '' }: CategoryScreenProps) {
  const categories = find(CategoryController);
  // Any other value, or none, gives the page of all categories, even if a campaign id is present.
  const isCampaign = fromPage === 'fromCampaign';
  // `reload` matters only for all categories, because the campaign request is sent each time. This
  // function is new on every render, so the effect below depends on the values it uses instead.
  const load = (reload = false) =>
    isCampaign ? categories.getCampaignBasedCategoryList(campaignId) : categories.getCategoryList(reload);
  // oxlint-disable-next-line react/exhaustive-deps
  useEffect(() => void load(), [categories, isCampaign, campaignId]);
  return (
    <Screen title={t('categories')} width={1200} onRefresh={() => load(true)}>
      {isCampaign ? (
        <CategoryGrid
          list={categories.campaignBasedCategoryList(campaignId)}
          to={({ name = '', slug = '' }, index) =>
            pages.subCategory({ categoryName: name, categorySlug: slug, subCategoryIndex: index })
          }
        />
      ) : (
        <CategoryGrid list={categories.categoryList} to={categoryPage} />
      )}
    </Screen>
  );
});
