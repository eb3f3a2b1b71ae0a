/*
 * Shows the shared list of categories as one row of tiles under a heading with an optional link to
 * all of them. It only watches the list and never asks for it, so something else has to call
 * `getCategoryList`.
 */
import { observer } from 'mobx-react-lite';

import { HomeSection } from '#/customer/feature/home/home-section';
import { pages } from '#/customer/pages';
import { Shelf } from '#/ui/lists/shelf';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CategoryController } from './category-controller';
import { CategoryTile, CategoryTileShimmer } from './category-tile';
import { categoryPage } from './home-category-grid';

/** Row of categories on the home page, for wide windows. */
export const CategoryView = observer(function CategoryView() {
  // Only the `Load` is taken out here, not its value, so `HomeSection` can tell a list that is
  // still missing from one that has arrived.
  const { categoryList: list } = find(CategoryController);
  // The link needs at least 8 categories: 7 give false, and so does a list not yet loaded, which
  // counts as 0. Placeholders and tiles share the same widths and gap, so the row keeps its
  // rhythm.
  return (
    <HomeSection
      atOnce
      title={t('all_categories')}
      seeAll={(list.value?.length ?? 0) >= 8 && pages.allCategories({})}
      list={list}
      className="mt-7 w-full"
      placeholder={
        <Shelf gap={20}>
          {Array.from({ length: 10 }, (_, index) => (
            // oxlint-disable-next-line react/no-array-index-key
            <div key={index} className="large-letters:w-[5rem] w-24">
              <CategoryTileShimmer />
            </div>
          ))}
        </Shelf>
      }
    >
      {(categories) => (
        <Shelf gap={20}>
          {categories.map((category, index) => (
            <div key={category.id} className="large-letters:w-[5rem] w-24">
              <CategoryTile category={category} to={categoryPage(category, index)} />
            </div>
          ))}
        </Shelf>
      )}
    </HomeSection>
  );
});
