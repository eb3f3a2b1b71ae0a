import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { CartButton } from '#/customer/feature/cart/cart-widget';
import { pages } from '#/customer/pages';
import { Loaded } from '#/shared/api/loaded';
import { capitalised } from '#/shared/form/string-parser';
import { Html } from '#/shared/html/html';
import { NoDataScreen } from '#/shared/images/no-data-screen';
import { ProgressCardWidget, ReviewCardWidget } from '#/shared/review/rating-summary';
import { ReviewsView } from '#/shared/review/reviews-view';
import type { Faqs, Service } from '#/shared/service/service-model';
import { Button } from '#/ui/button';
import { Expandable } from '#/ui/expandable';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/picture';
import { Screen } from '#/ui/screen';
import { Skeleton } from '#/ui/skeleton';
import { TabPages } from '#/ui/tab-pages';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { ServiceDetailsController } from './service-details-controller';
import { InformationShimmer, ServiceInformationCard } from './service-information-card';

interface ServiceDetailsProps {
  slug: string;
  /** "search_page" when a search has found it. */
  fromPage?: string;
}

/** All there is to know about one service. */
export default observer(function ServiceDetailsScreen({ slug, fromPage }: ServiceDetailsProps) {
  const [details] = useState(() => new ServiceDetailsController());
  useEffect(() => void details.getServiceDetails(slug, fromPage), [details, slug, fromPage]);
  return (
    <Screen title={t('service_details')} cards bare={layout.isPhone} actions={<CartButton />}>
      <Loaded load={details.service} placeholder={<ServiceDetailsShimmer />}>
        {(service) =>
          service ? (
            <Details service={service} details={details} />
          ) : (
            <NoDataScreen type="service" text="no_service_available">
              <Button look="outlined" onClick={() => navigator.to(pages.services({}))}>
                {t('all_service')}
              </Button>
            </NoDataScreen>
          )
        }
      </Loaded>
    </Screen>
  );
});

const banner = 'desktop:h-70 tablet:rounded-lg h-37.5 w-full';
const views =
  'tablet:bg-card tablet:mt-4 tablet:h-[545px] tablet:flex-none tablet:rounded-xl tablet:overflow-hidden';

interface DetailsProps {
  service: Service;
  details: ServiceDetailsController;
}

const Details = observer(function Details({ service, details }: DetailsProps) {
  useEffect(() => void details.getServiceReview(service), [details, service]);
  const { name, coverImageFullPath, description = '', faqs = [] } = service;
  return (
    <>
      <div className="relative">
        <Picture urgent src={coverImageFullPath} alt="" className={banner} />
        <h2 className="text-extra-large tablet:rounded-lg absolute inset-0 grid place-items-center bg-black/60 px-5 pb-6 text-center font-medium text-white">
          <span className="line-clamp-2">{name}</span>
        </h2>
      </div>
      <ServiceInformationCard service={service} />
      <TabPages
        label={t('service_details')}
        className={views}
        pages={[
          { value: 'overview', label: t('service_overview'), view: <Overview text={description} /> },
          ...(faqs.length > 0
            ? [{ value: 'faqs', label: t('faqs'), view: <ServiceDetailsFaqSection faqs={faqs} /> }]
            : []),
          {
            value: 'reviews',
            label: capitalised(t('reviews')),
            view: <ServiceDetailsReview details={details} />,
          },
        ]}
      />
    </>
  );
});

const inner = 'tablet:p-6 p-4';

const Overview = ({ text }: { text: string }) => <Html className={inner}>{text}</Html>;

const ServiceDetailsFaqSection = ({ faqs }: { faqs: readonly Faqs[] }) => (
  <div className={`divide-line divide-y ${inner}`}>
    {faqs.map(({ id, question, answer }) => (
      <Expandable key={id} sign="plus" title={question}>
        <p className="text-hint ps-8 whitespace-pre-line">{answer}</p>
      </Expandable>
    ))}
  </div>
);

const ServiceDetailsReview = observer(function ServiceDetailsReview({
  details: { reviews },
}: {
  details: ServiceDetailsController;
}) {
  const hasAny = Boolean(reviews.items?.length);
  return (
    <div className={`flex flex-1 flex-col ${inner}`}>
      {hasAny && (
        <div className="tablet:grid-cols-2 border-line mb-6 grid items-center gap-6 border-b pb-6">
          <ReviewCardWidget rating={reviews.rating} />
          <ProgressCardWidget rating={reviews.rating} />
        </div>
      )}
      <ReviewsView list={reviews} />
    </div>
  );
});

const ServiceDetailsShimmer = () => (
  <>
    <Skeleton className={`${banner} rounded-none`} />
    <InformationShimmer />
    <div className={`flex-1 ${views}`}>
      <div className="border-line flex gap-8 border-b px-4 py-3">
        <Skeleton className="h-5 flex-1" />
        <Skeleton className="h-5 flex-1" />
      </div>
      <div className={`flex flex-col gap-3 ${inner}`}>
        <Skeleton />
        <Skeleton />
        <Skeleton className="h-4 w-3/4" />
      </div>
    </div>
  </>
);
