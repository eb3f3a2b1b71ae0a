import { observer } from 'mobx-react-lite';

import type { PagedList } from '#/shared/api/paged-list';
import type { Service } from '#/shared/service/service-model';
import { Shelf } from '#/ui/lists/shelf';
import { layout } from '#/ui/width';

import { HomeSection } from './home-section';
import { MvServiceCard, ServiceCardShimmer } from './service-card';
import { useLater } from './use-later';

/** 2.25 cards side by side on a phone: the card that is cut off shows that the row scrolls. */
const width = 'w-[calc((100vw-44px)/2.25)] min-[600px]:w-55';
const mostShown = 12;

interface ServiceCarouselProps {
  title: string;
  list: PagedList<Service>;
  /** URL of the page with the whole list. */
  seeAll: string;
  atOnce?: boolean;
}

/** Row with the first services of a list. */
export const MvServiceCarousel = observer(function MvServiceCarousel(section: ServiceCarouselProps) {
  const inSight = layout.isPhone ? 3 : 6;
  const shown = useLater() ? mostShown : inSight;
  return (
    <HomeSection
      {...section}
      placeholder={
        <Shelf>
          {[1, 2, 3, 4, 5, 6].slice(0, inSight).map((each) => (
            <div key={each} className={width}>
              <ServiceCardShimmer />
            </div>
          ))}
        </Shelf>
      }
    >
      {(services) => (
        <Shelf>
          {services.slice(0, shown).map((service) => (
            <div key={service.id} className={width}>
              <MvServiceCard service={service} />
            </div>
          ))}
        </Shelf>
      )}
    </HomeSection>
  );
});
