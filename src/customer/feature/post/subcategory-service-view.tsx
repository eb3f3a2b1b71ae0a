/*
 * Lets the customer narrow down services in three nested steps and hands the tapped one back to
 * the caller. The category view passes a slug to the subcategory view, which passes its own slug
 * to the service list. Categories and subcategories are held by the shared `CategoryController`,
 * while each service list belongs to its mounted component. Keys built from the slugs make React
 * start the lower steps afresh whenever a higher choice changes.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { CategoryController } from '#/customer/feature/category/category-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { Loaded } from '#/shared/api/loaded';
import { PagedList } from '#/shared/api/paged-list';
import { NoDataScreen } from '#/shared/images/no-data';
import type { Service } from '#/shared/service/service-model';
import { ServicePrice } from '#/shared/service/service-price';
import { useLayer } from '#/ui/layer';
import { MoreList } from '#/ui/lists/more-list';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';

/**
 * Lets the customer choose a service by category and subcategory. Returns undefined if the sheet is closed.
 */
export const pickService = () =>
  navigator.sheet<Service>(<SubcategoryServiceView />, { title: t('select_your_desired_service') }).result;

const SubcategoryServiceView = observer(function SubcategoryServiceView() {
  const categories = find(CategoryController);
  const [chosen, setChosen] = useState<string>();
  // The `void` makes the effect return undefined, because React takes a returned value for a
  // cleanup function and a promise is not one.
  useEffect(() => void categories.getCategoryList(), [categories]);
  return (
    <div className="flex min-h-[65dvh] shrink-0 flex-col pb-5">
      <Loaded load={categories.categoryList}>
        {(list) => {
          // Until a tab is tapped the first category counts as chosen. With categories a, b and c,
          // tapping b shows b; if a reloaded list no longer contains b, the view falls back to a.
          const category = list.find(({ slug }) => slug === chosen) ?? list[0];
          // Reached only when the list is empty, since otherwise `list[0]` exists.
          if (!category) return <NoDataScreen type="service" text="no_category_found" />;
          return (
            <>
              <Tabs
                look="pill"
                label={t('service_category')}
                className="px-5 py-2"
                tabs={list.map(({ slug = '', name = '' }) => ({ value: slug, label: name }))}
                value={category.slug ?? ''}
                onChange={setChosen}
              />
              <SubCategories key={category.slug} slug={category.slug ?? ''} />
            </>
          );
        }}
      </Loaded>
    </div>
  );
});

/**
 * Mounted under the category's slug as key, so `chosen` starts out undefined for each newly
 * selected category. Otherwise a subcategory slug from the former category would linger in the
 * state.
 */
const SubCategories = observer(function SubCategories({ slug }: { slug: string }) {
  const categories = find(CategoryController);
  const [chosen, setChosen] = useState<string>();
  useEffect(() => void categories.getSubCategoryList(slug), [categories, slug]);
  return (
    <Loaded load={categories.subCategoryList(slug)}>
      {(list) => {
        // Same fallback as for categories: the tapped subcategory if the list has it, or else the
        // first.
        const shown = list.find((one) => one.slug === chosen) ?? list[0];
        if (!shown) return <NoDataScreen type="service" text="no_services_found" />;
        return (
          <>
            <Tabs
              label={t('sub_categories')}
              className="px-3"
              tabs={list.map(({ slug: value = '', name = '' }) => ({ value, label: name }))}
              value={shown.slug ?? ''}
              onChange={setChosen}
            />
            <Services key={shown.slug} slug={shown.slug ?? ''} />
          </>
        );
      }}
    </Loaded>
  );
});

const Services = observer(function Services({ slug }: { slug: string }) {
  // Closing the layer with a service is what gives `pickService` its result, so the type here must
  // match the one given to `navigator.sheet`.
  const layer = useLayer<Service>();
  // One list per mount. Because the parent changes the key along with the subcategory, rows and
  // page position of one subcategory never mix with those of another.
  const [list] = useState(() => new PagedList<Service>());
  useEffect(() => void find(ServiceController).getSubCategoryBasedServiceList(list, slug), [list, slug]);
  return (
    <div className="px-5 pt-4">
      <MoreList
        list={list}
        gap={8}
        keyOf={({ id = '' }) => id}
        row={(service) => (
          <button
            type="button"
            onClick={() => layer.close(service)}
            className="border-line hover:bg-hover flex w-full items-center gap-4 rounded-xl border p-3 text-start"
          >
            <Picture src={service.thumbnailFullPath} alt="" className="size-18 rounded-lg" />
            <span className="min-w-0 flex-1">
              <span className="line-clamp-2 font-medium">{service.name}</span>
              <ServicePrice service={service} />
            </span>
          </button>
        )}
        placeholder={
          <Skeletons count={6} className="grid gap-2">
            <Skeleton className="h-24 rounded-xl" />
          </Skeletons>
        }
        empty={<NoDataScreen type="service" text="no_services_found" />}
      />
    </div>
  );
});
