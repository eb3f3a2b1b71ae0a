import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { pages } from '#/customer/pages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { TitleWidget } from '#/ui/title-widget';

import { CategoryController } from './category-controller';
import { CategoryTile, CategoryTileShimmer } from './category-tile';
import { categoryPage } from './home-category-grid';

/** The kinds of services as a row of the desktop home. */
export const CategoryView = observer(function CategoryView() {
  const categories = find(CategoryController);
  const { value, failed } = categories.categoryList;
  useEffect(() => void categories.getCategoryList(), [categories]);
  if (value ? value.length === 0 : failed) return null;
  return (
    <section>
      <TitleWidget seeAll={(value?.length ?? 0) >= 8 && pages.allCategories({})} className="mb-3">
        {t('all_categories')}
      </TitleWidget>
      <div className="-mx-1 flex snap-x gap-5 overflow-x-auto overflow-y-clip px-1 pb-2 *:w-24 *:shrink-0 *:snap-start">
        {value
          ? value.map((category, index) => (
              <CategoryTile key={category.id} category={category} to={categoryPage(category, index)} />
            ))
          : Array.from({ length: 10 }, (_, index) => (
              // oxlint-disable-next-line react/no-array-index-key
              <CategoryTileShimmer key={index} />
            ))}
      </div>
    </section>
  );
});
