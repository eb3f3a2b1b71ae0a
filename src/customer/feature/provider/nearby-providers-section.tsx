import { observer } from 'mobx-react-lite';

import { Shelf } from '#/customer/feature/home/shelf';
import { pages } from '#/customer/pages';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/skeleton';
import { t } from '#/ui/texts';
import { TitleWidget } from '#/ui/title-widget';

import { nearestFirst } from './distance';
import { ProviderBookingController } from './provider-booking-controller';
import { MvProviderCompactCard } from './provider-compact-card';

const mostShown = 10;

/** Who works near the customer, the nearest first. */
export const MvNearbyProvidersSection = observer(function MvNearbyProvidersSection() {
  const { items, failed } = find(ProviderBookingController).providerList;
  if (items ? items.length === 0 : failed) return null;
  return (
    <section className="mt-7">
      <TitleWidget seeAll={pages.providers({})} className="mb-1 px-4">
        {t('mv_provider_near_you')}
      </TitleWidget>
      <Shelf>
        {items
          ? nearestFirst(items)
              .slice(0, mostShown)
              .map((provider) => (
                <div key={provider.id} className="min-h-46.5 w-65">
                  <MvProviderCompactCard provider={provider} />
                </div>
              ))
          : [1, 2, 3].map((each) => <Skeleton key={each} className="h-46.5 w-65 rounded-xl" />)}
      </Shelf>
    </section>
  );
});
