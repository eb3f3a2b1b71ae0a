import { observer } from 'mobx-react-lite';

import type { PagedList } from '#/shared/api/paged-list';
import type { Service } from '#/shared/service/service-model';
import { TitleWidget } from '#/ui/title-widget';

import { MvServiceCard, ServiceCardShimmer } from './service-card';
import { Shelf } from './shelf';

/** Two cards and a quarter on a phone, so that one sees that there are more. */
const width = 'w-[calc((100vw-44px)/2.25)] min-[600px]:w-55';
const mostShown = 12;

interface ServiceCarouselProps {
  title: string;
  list: PagedList<Service>;
  /** The address of the page with all of them. */
  seeAll: string;
}

/** Some services of a list in a row; nothing without any. */
export const MvServiceCarousel = observer(function MvServiceCarousel({
  title,
  list: { items, failed },
  seeAll,
}: ServiceCarouselProps) {
  if (items ? items.length === 0 : failed) return null;
  return (
    <section className="mt-7">
      <TitleWidget seeAll={seeAll} className="mb-1 px-4">
        {title}
      </TitleWidget>
      <Shelf>
        {items
          ? items.slice(0, mostShown).map((service) => (
              <div key={service.id} className={width}>
                <MvServiceCard service={service} />
              </div>
            ))
          : [1, 2, 3, 4, 5].map((each) => (
              <div key={each} className={width}>
                <ServiceCardShimmer />
              </div>
            ))}
      </Shelf>
    </section>
  );
});
