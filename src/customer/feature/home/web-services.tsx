/*
 * Draws lists of services on the wide home page, either as a grid or as a shelf that shows the
 * recommended ones. Both components give `HomeSection` the list, a placeholder of similar shape
 * and a function that draws the loaded services, cut to a fixed maximum. Both decide from the
 * number of loaded services whether to pass a URL for the whole list or false.
 */
import { observer } from 'mobx-react-lite';

import { ServiceController } from '#/customer/feature/service/service-controller';
import { ServiceWidgetHorizontal } from '#/customer/feature/service/service-widget-horizontal';
import { ServiceWidgetVertical } from '#/customer/feature/service/service-widget-vertical';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import type { PagedList } from '#/shared/api/paged-list';
import type { Service } from '#/shared/service/service-model';
import { HorizontalShimmer, VerticalShimmer } from '#/shared/service/service-shimmer';
import { Shelf } from '#/ui/lists/shelf';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { HomeSection } from './home-section';

interface WebServiceGridProps {
  title: string;
  list: PagedList<Service>;
  /** URL of the page with the whole list. The link appears if there are at least `from` services. */
  seeAll: { to: string; from: number };
  columns?: 3 | 5;
  rows?: number;
  atOnce?: boolean;
}

/** First services of a list, as a grid on wide windows. */
export const WebServiceGrid = observer(function WebServiceGrid({
  title,
  list,
  seeAll,
  columns = 5,
  rows = 1,
  atOnce = false,
}: WebServiceGridProps) {
  // Both class names are written out because Tailwind finds classes by scanning the source. A name
  // put together from `columns` would get no styles, which is why the type allows only 3 and 5.
  const grid = `grid gap-4 px-4 ${columns === 3 ? 'grid-cols-3' : 'grid-cols-5'}`;
  // Number of placeholders and also the most services shown, so a full grid keeps its size when
  // the list arrives. The defaults give 5 × 1 = 5; 3 columns and 2 rows give 6.
  const count = columns * rows;
  // Undefined `items` count as 0, so there is no link before services are known. With `from` at 6,
  // five services give false and six give the URL.
  return (
    <HomeSection
      atOnce={atOnce}
      title={title}
      list={list}
      seeAll={(list.items?.length ?? 0) >= seeAll.from && seeAll.to}
      className="mt-7 w-full"
      placeholder={
        <div className={grid}>
          {Array.from({ length: count }, (_, index) => (
            // oxlint-disable-next-line react/no-array-index-key
            <VerticalShimmer key={index} />
          ))}
        </div>
      }
    >
      {(services) => (
        <div className={grid}>
          {services.slice(0, count).map((service) => (
            <ServiceWidgetVertical key={service.id} service={service} />
          ))}
        </div>
      )}
    </HomeSection>
  );
});

/**
 * Most services on the recommended shelf. The link to the whole list already appears from eight
 * on.
 */
const mostShown = 10;

export const RecommendedServiceView = observer(function RecommendedServiceView() {
  const { recommendedServiceList: list } = find(ServiceController);
  // `relative` gives the absolutely placed background image a containing block in this section.
  // The image ignores the pointer, so it can't take clicks meant for what lies beneath it.
  return (
    <div className="relative w-full">
      <HomeSection
        title={t('recommended_for_you')}
        list={list}
        seeAll={(list.items?.length ?? 0) > 7 && pages.search({ fromPage: 'recommended' })}
        className="bg-soft mx-4 mt-7 rounded-xl pt-3 pb-5"
        placeholder={
          <Shelf>
            {[1, 2, 3, 4].map((each) => (
              <div key={each} className="w-[375px]">
                <HorizontalShimmer />
              </div>
            ))}
          </Shelf>
        }
      >
        {(services) => (
          <>
            <img
              src={Images.recommendedServiceBg}
              alt=""
              className="pointer-events-none absolute end-[15%] top-3 h-11 opacity-40"
            />
            <Shelf>
              {services.slice(0, mostShown).map((service) => (
                <div key={service.id} className="w-[375px]">
                  <ServiceWidgetHorizontal service={service} />
                </div>
              ))}
            </Shelf>
          </>
        )}
      </HomeSection>
    </div>
  );
});
