import { observer } from 'mobx-react-lite';

import { ServiceController } from '#/customer/feature/service/service-controller';
import { ServiceWidgetVertical } from '#/customer/feature/service/service-widget-vertical';
import { pages } from '#/customer/pages';
import { find } from '#/ui/registry';
import { TitleWidget } from '#/ui/title-widget';

import { Shelf } from './shelf';

const mostShown = 5;

/** The categories that the business puts forward, each with a row of its services. */
export const FeatheredCategoryView = observer(function FeatheredCategoryView() {
  const { value = [] } = find(ServiceController).featheredCategoryList;
  return value.map(({ id, slug, name = '', servicesByCategory = [] }) => (
    <section key={id} className="bg-accent/5 mt-2.5 py-2.5 first:mt-7">
      <TitleWidget
        seeAll={pages.featheredServices({ fromPage: name, categorySlug: slug })}
        className="mb-1 px-4"
      >
        {name}
      </TitleWidget>
      <Shelf>
        {servicesByCategory.slice(0, mostShown).map((service) => (
          <div key={service.id} className="tablet:w-62.5 w-[calc(100vw/2.3)]">
            <ServiceWidgetVertical service={service} />
          </div>
        ))}
      </Shelf>
    </section>
  ));
});
