/*
 * Shows a shelf of provider cards on the home page. The list belongs to the
 * ProviderBookingController in the registry, and HomeSection hands its providers to the function
 * below, which sorts them by distance and then cuts them.
 */
import { observer } from 'mobx-react-lite';

import { HomeSection } from '#/customer/feature/home/home-section';
import { pages } from '#/customer/pages';
import { Shelf } from '#/ui/lists/shelf';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { nearestFirst } from './distance';
import { ProviderBookingController } from './provider-booking-controller';
import { MvProviderCompactCard } from './provider-compact-card';

/**
 * The cut comes after the sorting: of 25 providers handed over, the ten nearest are shown, not the
 * first ten by name.
 */
const mostShown = 10;

/** Row of providers near the customer, the nearest first. */
export const MvNearbyProvidersSection = observer(function MvNearbyProvidersSection() {
  return (
    <HomeSection
      title={t('mv_provider_near_you')}
      seeAll={pages.providers({})}
      list={find(ProviderBookingController).providerList}
      placeholder={
        <Shelf>
          {[1, 2, 3].map((each) => (
            <Skeleton key={each} className="h-46.5 w-65 rounded-xl" />
          ))}
        </Shelf>
      }
    >
      {(providers) => (
        <Shelf>
          {nearestFirst(providers)
            .slice(0, mostShown)
            .map((provider) => (
              <div key={provider.id} className="min-h-46.5 w-65">
                <MvProviderCompactCard provider={provider} />
              </div>
            ))}
        </Shelf>
      )}
    </HomeSection>
  );
});
