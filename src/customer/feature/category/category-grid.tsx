/*
 * Draws a `Load` of categories as a grid of linked tiles, with placeholders until the list arrives
 * and a notice if it is empty. The caller supplies the list and decides through `to` where a tile
 * leads, so the grid itself starts no request.
 */
import { observer } from 'mobx-react-lite';

import type { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import type { CategoryModel } from '#/shared/service/category-model';
import { Skeletons } from '#/ui/status/skeleton';

import { CategoryTile, CategoryTileShimmer } from './category-tile';

/**
 * Three columns on narrow windows; `columns` adds the wider ones. With large letters the columns
 * are instead as many as fit at 4.5rem or more, so that names keep enough room.
 */
const grid =
  'large-letters:grid-cols-[repeat(auto-fill,minmax(4.5rem,1fr))] grid grid-cols-3 gap-x-4 gap-y-5';

interface CategoryGridProps {
  list: Load<readonly CategoryModel[]>;
  /** Returns the URL that a category opens. */
  to: (category: CategoryModel, index: number) => string;
  /** CSS classes for the number of columns on tablets and wider windows. */
  columns?: string;
}

export const CategoryGrid = observer(function CategoryGrid({
  list,
  to,
  columns = 'tablet:grid-cols-4 desktop:grid-cols-6',
}: CategoryGridProps) {
  // The placeholder uses the same grid classes as the tiles, so the columns don't shift when the
  // list arrives.
  return (
    <Loaded
      load={list}
      placeholder={
        <Skeletons count={15} className={`${grid} ${columns}`}>
          <CategoryTileShimmer />
        </Skeletons>
      }
    >
      {(categories) =>
        categories.length > 0 ? (
          <div className={`${grid} ${columns}`}>
            {categories.map((category, index) => (
              <CategoryTile key={category.id} category={category} to={to(category, index)} />
            ))}
          </div>
        ) : (
          <NoDataScreen type="service" text="no_category_found" />
        )
      }
    </Loaded>
  );
});
