/*
 * Shows the service categories in a column and the sub-categories of the selected one beside it.
 * The selection lives in the catalogue controller: the column changes it through `changeCategory`,
 * and this observer then renders again with the new id.
 */
import { observer } from 'mobx-react-lite';

import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { CategoryColumn, column } from './category-column';
import { PvServiceCategoryController } from './pv-service-category-controller';
import { SubCategoryShimmer, SubCategoryView } from './sub-category-view';

/** Catalogue of the services that a provider can offer, with the categories in a column at the side. */
export default observer(function AllServicesScreen({ showTutorial = false }: { showTutorial?: boolean }) {
  const catalogue = find(PvServiceCategoryController);
  const { selectedCategory } = catalogue;
  const id = selectedCategory?.id;
  // Without a selected category, the second entry is undefined. `Promise.all` accepts that as
  // already done, so just the categories are loaded again.
  const refresh = () => Promise.all([catalogue.getCategoryList(), id && catalogue.getSubCategoryList(id)]);
  useFresh(() => catalogue.getCategoryList(), []);
  // The missing id is handled inside `Loaded`, so the message about no data can't take the place
  // of the placeholder. `key={id}` makes React build a new `SubCategoryView` for each category, so
  // that no component state is carried over from the previous one.
  return (
    <Screen title={t('service_catalogue')} cards bare subject={id} onRefresh={refresh}>
      <Loaded load={catalogue.categoryList} placeholder={<Placeholder />}>
        {(categories) =>
          id === undefined ? (
            <NoDataScreen type="service" text="no_sub_category_found" />
          ) : (
            <div className="flex flex-1">
              <CategoryColumn
                categories={categories}
                selected={id}
                onSelect={(chosen) => catalogue.changeCategory(chosen)}
              />
              <section
                aria-label={selectedCategory?.name}
                className="tablet:p-6 flex min-w-0 flex-1 flex-col p-3"
              >
                <SubCategoryView key={id} categoryId={id} showTutorial={showTutorial} />
              </section>
            </div>
          )
        }
      </Loaded>
    </Screen>
  );
});

/**
 * Shares the `column` classes with the real category column and repeats the padding of the
 * section. Change them together, or the layout will shift when the data arrives.
 */
const Placeholder = () => (
  <div className="flex flex-1">
    <div className={`${column} gap-6 px-3 py-5`}>
      {Array.from({ length: 8 }, (_, index) => (
        // oxlint-disable-next-line react/no-array-index-key
        <div key={index} className="flex flex-col items-center gap-2">
          <Skeleton className="size-12 rounded-full" />
          <TextSkeleton className="text-small w-3/4" />
        </div>
      ))}
    </div>
    <div className="tablet:p-6 flex-1 p-3">
      <SubCategoryShimmer />
    </div>
  </div>
);
