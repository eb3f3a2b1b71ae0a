/*
 * Shows the sub-categories of one category under a strip for switching to another without leaving
 * the page. The chosen slug is local state: it picks the rows, and its position in the full list
 * marks and centres the button in the strip. Choosing a category changes that state and rewrites
 * the address to match. The strip and the rows load independently, so either can appear first.
 * Where the saved address has no services, a notice replaces both.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { ServiceNotAvailableScreen } from '#/customer/feature/service/service-not-available-screen';
import { savedAddress } from '#/shared/address/saved-address';
import type { CategoryModel } from '#/shared/service/category-model';
import { useLayer } from '#/ui/layer';
import { scrolling } from '#/ui/motion';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { CategoryController } from './category-controller';
import { categoryPage } from './home-category-grid';
import { SubCategoryView } from './sub-category-view';

interface CategoryProps {
  slug: string;
  /** Position in the list of categories, used when the slug matches none of them. */
  index?: string;
}

/** Page of a category's sub-categories, with a strip to switch to other categories. */
export default observer(function CategorySubCategoryScreen({ slug, index = '0' }: CategoryProps) {
  const categories = find(CategoryController);
  const layer = useLayer();
  // The `slug` property only sets the starting value; after that `choose` decides what is shown.
  const [shown, setShown] = useState(slug);
  // If the list of all categories has failed to load, retry it once the sub-categories have arrived, because
  // the network then works again.
  const isHere = categories.subCategoryList(shown).value !== undefined;
  useEffect(() => void categories.getCategoryList(), [categories, isHere]);

  const list = categories.categoryList.value;
  const found = list?.findIndex((category) => category.slug === shown) ?? -1;
  // The slug comes first, as positions can change. If it isn't found, or the list hasn't loaded,
  // an index of "3" gives 3, while text that is no number gives NaN and so 0.
  const place = found < 0 ? Number.parseInt(index, 10) || 0 : found;

  // The address follows the choice so that a reload or a copied link opens the category now on
  // screen.
  const choose = (category: CategoryModel, position: number) => {
    setShown(category.slug ?? '');
    navigator.setAddress(layer, categoryPage(category, position));
  };
  // Only an exact count of 0 means not served. With no saved address, or one without a count, the
  // comparison is with undefined and the categories are shown.
  const isServed = savedAddress.read()?.availableServiceCount !== 0;
  // The strip is drawn with its list or, while there is none, with placeholders; if loading has
  // failed it is left out. The `key` on the rows gives every category a fresh view.
  return (
    <Screen title={t('available_service')} cards width={720}>
      {isServed ? (
        <>
          {(list ?? !categories.categoryList.failed) && (
            <CategoryStrip list={list} place={place} onChoose={choose} />
          )}
          <h2 className="text-large mt-4 mb-3 font-bold">{t('sub_categories')}</h2>
          <SubCategoryView key={shown} slug={shown} />
        </>
      ) : (
        <ServiceNotAvailableScreen />
      )}
    </Screen>
  );
});

interface CategoryStripProps {
  list: readonly CategoryModel[] | undefined;
  place: number;
  onChoose: (category: CategoryModel, place: number) => void;
}

/** Strip of all categories, which scrolls the chosen one into the middle. */
const CategoryStrip = observer(function CategoryStrip({ list, place, onChoose }: CategoryStripProps) {
  const row = useRef<HTMLDivElement>(null);
  const isHere = list !== undefined;
  // Tells the first positioning from later ones. A ref, since changing it needn't draw the strip
  // again.
  const drawn = useRef(false);

  useEffect(() => {
    const box = row.current;
    const item = box?.children[place];
    // Placeholders are children too, so without `isHere` the strip would scroll to one of them and
    // use up the instant first scroll.
    if (!box || !(item instanceof HTMLElement) || !isHere) return;
    // Scroll only the strip: `scrollIntoView` would move the whole page as well.
    const left = item.offsetLeft - (box.clientWidth - item.offsetWidth) / 2;
    // A button 96 wide at offset 600 in a strip 400 wide gives 600 - (400 - 96) / 2 = 448, which
    // centres it. Near the start the result is negative and the browser stops at 0. The first
    // scroll is instant, so the strip appears already in place; later ones follow `scrolling()`.
    box.scrollTo({ left, behavior: drawn.current ? scrolling() : 'instant' });
    drawn.current = true;
  }, [place, isHere]);

  return (
    <div
      ref={row}
      role="group"
      aria-label={t('categories')}
      className="no-scrollbar tablet:-ms-1 tablet:me-0 tablet:ps-1 tablet:pe-0 tablet:*:w-[calc((100%-60px)/6.5)] large-letters:*:w-[5rem] relative -mx-4 -mt-2 flex gap-2.5 overflow-x-auto overflow-y-clip px-4 pt-2 pb-1 *:w-24 *:shrink-0"
    >
      {list
        ? list.map((category, position) => (
            <button
              key={category.id}
              type="button"
              aria-pressed={position === place}
              onClick={() => onChoose(category, position)}
              className="card aria-pressed:bg-filled aria-pressed:text-on-primary flex flex-col items-center gap-2 px-2 py-3 text-center transition-colors"
            >
              <Picture src={category.imageFullPath} alt="" className="size-10 rounded-lg bg-transparent!" />
              <span className="text-small line-clamp-2 leading-normal font-medium wrap-anywhere">
                {category.name}
              </span>
            </button>
          ))
        : Array.from({ length: 6 }, (_, position) => (
            // oxlint-disable-next-line react/no-array-index-key
            <Skeleton key={position} className="h-25 rounded-xl" />
          ))}
    </div>
  );
});
