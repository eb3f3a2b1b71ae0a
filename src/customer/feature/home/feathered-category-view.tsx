/*
 * Shows a band for each featured category, with a row of its services. The services arrive inside
 * the category, so one list feeds everything: the outer `HomeSection` follows its loading, and
 * each inner one gets a finished list made on the spot. On desktop the category's picture and name
 * also stand in a panel beside the row.
 */
import { observer } from 'mobx-react-lite';

import { type CategoryData, ServiceController } from '#/customer/feature/service/service-controller';
import { ServiceWidgetVertical } from '#/customer/feature/service/service-widget-vertical';
import { pages } from '#/customer/pages';
import { VerticalShimmer } from '#/shared/service/service-shimmer';
import { Shelf } from '#/ui/lists/shelf';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { layout } from '#/ui/width';

import { HomeSection } from './home-section';

/**
 * On a phone, 2.3 cards fill the window's width: at 390 px a card is about 170 px wide, and the
 * card cut off at the edge shows that the row scrolls. Cards and placeholder share the value, so
 * they are equally wide.
 */
const width = 'tablet:w-62.5 desktop:w-52.5 w-[calc(100vw/2.3)]';

/** Featured categories, each with a row of its services. */
export const FeatheredCategoryView = observer(function FeatheredCategoryView() {
  return (
    <HomeSection
      list={find(ServiceController).featheredCategoryList}
      className="desktop:gap-7 mt-7 flex w-full flex-col gap-2.5"
      placeholder={null}
    >
      {(categories) => categories.map((category) => <Featured key={category.id} category={category} />)}
    </HomeSection>
  );
});

const Featured = observer(function Featured({ category }: { category: CategoryData }) {
  const { slug, name = '', imageFullPath, servicesByCategory = [] } = category;
  // The row is a preview: of 12 services, desktop shows 10 and smaller windows 5, and `seeAll`
  // leads to the rest. `loading` and `failed` are fixed to false because nothing is requested
  // here.
  return (
    <div className="bg-accent/5 desktop:mx-4 desktop:rounded-xl flex">
      {layout.isDesktop && (
        <div className="bg-accent/5 flex w-55 shrink-0 flex-col items-center justify-center gap-4 rounded-s-xl px-4 text-center">
          <Picture src={imageFullPath} alt="" className="size-18 rounded-xl" />
          <p className="line-clamp-2 font-medium wrap-anywhere">{name}</p>
        </div>
      )}
      <HomeSection
        title={name}
        seeAll={pages.featheredServices({ categorySlug: slug })}
        list={{
          items: servicesByCategory.slice(0, layout.isDesktop ? 10 : 5),
          loading: false,
          failed: false,
          reason: undefined,
        }}
        className="min-w-0 flex-1 pt-2.5 pb-4"
        placeholder={
          <Shelf>
            <div className={width}>
              <VerticalShimmer />
            </div>
          </Shelf>
        }
      >
        {(services) => (
          <Shelf>
            {services.map((service) => (
              <div key={service.id} className={width}>
                <ServiceWidgetVertical service={service} />
              </div>
            ))}
          </Shelf>
        )}
      </HomeSection>
    </div>
  );
});
