/*
 * Shows the start of the category list on the home page, cut to two rows by CSS, with a button to
 * the full page where some are hidden. The window's width sets the number of columns, so the tiles
 * are drawn once and no script measures anything. The address builder for a category also lives
 * here and is shared by the other category screens.
 */
import { observer } from 'mobx-react-lite';

import { HomeSection } from '#/customer/feature/home/home-section';
import { pages } from '#/customer/pages';
import type { CategoryModel } from '#/shared/service/category-model';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { CategoryController } from './category-controller';
import { CategoryTile, CategoryTileShimmer } from './category-tile';

/** Grid with 4, 6 or 8 columns that hides everything after its second row. */
const twoRows =
  'grid px-4 grid-cols-4 min-[600px]:grid-cols-6 min-[900px]:grid-cols-8 large-letters:grid-cols-[repeat(auto-fill,minmax(4.5rem,1fr))] gap-x-3 gap-y-3.5 max-[599px]:*:nth-[n+9]:hidden max-[899px]:*:nth-[n+13]:hidden *:nth-[n+17]:hidden';
/** Returns the CSS classes that hide the button "view all" where two rows show all categories. */
const hiddenWhereAllFit = (count: number) =>
  count > 16 ? '' : count > 12 ? 'min-[900px]:hidden' : count > 8 ? 'min-[600px]:hidden' : 'hidden';

/**
 * The index goes along as text so that the category's page can still mark a place in its strip
 * when the slug isn't in the list.
 */
export const categoryPage = ({ slug = '' }: CategoryModel, index: number) =>
  pages.category({ slug, index: String(index) });

/** First two rows of categories on the home page. */
export const MvHomeCategoryGrid = observer(function MvHomeCategoryGrid() {
  // At most 16 tiles are drawn, two rows of the widest grid with 8 columns. The hiding rules and
  // the button's classes must agree on the same limits of 8, 12 and 16. With 10 categories, 4
  // columns show 8 and the button appears, while from 600px on, 6 columns have room for 12 and it
  // is hidden. The placeholder has 8 tiles, two full rows at 4 columns.
  return (
    <HomeSection
      atOnce
      title={t('mv_home_browse_category')}
      seeAll={pages.allCategories({})}
      list={find(CategoryController).categoryList}
      placeholder={
        <>
          <div className={twoRows}>
            {Array.from({ length: 8 }, (_, index) => (
              // oxlint-disable-next-line react/no-array-index-key
              <CategoryTileShimmer key={index} />
            ))}
          </div>
          <Skeleton className="mx-auto mt-5 h-11.5 w-48 min-[600px]:hidden" />
        </>
      }
    >
      {(categories) => (
        <>
          <div className={twoRows}>
            {categories.slice(0, 16).map((category, index) => (
              <CategoryTile key={category.id} category={category} to={categoryPage(category, index)} />
            ))}
          </div>
          <div className={`mt-2 text-center ${hiddenWhereAllFit(categories.length)}`}>
            <Button look="outlined" onClick={() => navigator.to(pages.allCategories({}))}>
              {t('mv_home_view_all_categories', { count: categories.length })}
            </Button>
          </div>
        </>
      )}
    </HomeSection>
  );
});
