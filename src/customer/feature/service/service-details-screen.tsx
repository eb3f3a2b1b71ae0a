/*
 * Loads one service by its slug and shows it with a head, an add button and tabs. The screen
 * creates the controllers and starts loading in effects, while Loaded draws the shimmer or calls
 * its child with the result. A null result leads to the message with a button to all services.
 * Details is mounted only for a service that exists, and its own effect then asks for the reviews,
 * so these come after the service.
 */
import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { CartButton } from '#/customer/feature/cart/cart-widget';
import { openServiceCenter } from '#/customer/feature/cart/service-center-dialog';
import { ProviderDetailsController } from '#/customer/feature/provider/provider-details-controller';
import { pages } from '#/customer/pages';
import { Loaded } from '#/shared/api/loaded';
import { capitalised } from '#/shared/form/string-parser';
import { NoDataScreen } from '#/shared/images/no-data';
import { ReviewsView } from '#/shared/review/reviews-view';
import type { Service } from '#/shared/service/service-model';
import {
  ServiceDetailsShimmer,
  ServiceFaqs,
  ServiceOverview,
  ServicePage,
  ServiceReviews,
} from '#/shared/service/service-page';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { ServiceDetailsController } from './service-details-controller';
import { ServiceHead, ServiceHeadShimmer } from './service-head';

interface ServiceDetailsProps {
  slug: string;
  /** "search_page" if the service was found by a search. */
  fromPage?: string;
  /** Id of the provider who is to do the work, if the service was chosen on a provider's page. */
  provider?: string;
}

export default observer(function ServiceDetailsScreen({ slug, fromPage, provider }: ServiceDetailsProps) {
  // The initialiser runs at mount, so the controller and what it has loaded survive later renders.
  // Creating it directly in the body would give each render an empty one and start the effect
  // again.
  const [details] = useState(() => new ServiceDetailsController());
  // The provider id is read at mount only. Without one there is no controller, and the effect and
  // the button below skip it through `?.`.
  const [offeredBy] = useState(() => (provider ? new ProviderDetailsController(provider) : undefined));
  // An effect may return nothing but a cleanup function, so `void` drops the promise. A new slug
  // or `fromPage` loads into the same controller.
  useEffect(() => void details.getServiceDetails(slug, fromPage), [details, slug, fromPage]);
  useEffect(() => void offeredBy?.getProviderDetailsData(), [offeredBy]);
  return (
    <Screen title={t('service_details')} cards bare={layout.isPhone} actions={<CartButton />}>
      <Loaded load={details.service} placeholder={<ServiceDetailsShimmer head={<ServiceHeadShimmer />} />}>
        {(service) =>
          service ? (
            <Details service={service} details={details} offeredBy={offeredBy} />
          ) : (
            <NoDataScreen type="service" text="no_service_available">
              <Button onClick={() => navigator.to(pages.services({}))}>{t('all_service')}</Button>
            </NoDataScreen>
          )
        }
      </Loaded>
    </Screen>
  );
});

interface DetailsProps {
  service: Service;
  details: ServiceDetailsController;
  /**
   * Undefined if the page was opened without a provider. The add button then isn't marked busy,
   * and the dialog gets no provider.
   */
  offeredBy: ProviderDetailsController | undefined;
}

const Details = observer(function Details({ service, details, offeredBy }: DetailsProps) {
  // Needs the loaded service, because the reviews are requested by its id. Another service object
  // runs this again.
  useEffect(() => void details.getServiceReview(service), [details, service]);
  const { reviews } = details;
  // Missing FAQs count as an empty list, and the length check below then leaves out their tab.
  const { faqs = [] } = service;
  return (
    <ServicePage
      head={
        <ServiceHead service={service}>
          <Button
            icon={<Plus size={18} />}
            busy={offeredBy?.details.loading}
            onClick={() => openServiceCenter({ service, provider: offeredBy?.details.value?.provider })}
          >
            {t('add')}
          </Button>
        </ServiceHead>
      }
      tabs={[
        { value: 'overview', label: t('service_overview'), view: <ServiceOverview service={service} /> },
        ...(faqs.length > 0 ? [{ value: 'faqs', label: t('faqs'), view: <ServiceFaqs faqs={faqs} /> }] : []),
        {
          value: 'reviews',
          label: capitalised(t('reviews')),
          view: (
            <ServiceReviews reviews={reviews}>
              <ReviewsView list={reviews} />
            </ServiceReviews>
          ),
        },
      ]}
    />
  );
});
