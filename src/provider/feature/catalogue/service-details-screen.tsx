/*
 * Shows one service to the provider, with its head above tabs for overview, prices, questions and
 * reviews. The service and the questions come from a controller that belongs to this page, while
 * the reviews come from a shared one and are looked up by the service's id. The tabs appear once
 * the service has loaded; a `null` service gives a message that it is gone. Questions and reviews
 * load on their own, so they may arrive after the tabs are drawn.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { PvReviewController } from '#/provider/feature/review/pv-review-controller';
import { ReviewItem } from '#/provider/feature/review/review-item';
import { Images } from '#/provider/images';
import { Loaded } from '#/shared/api/loaded';
import { capitalised } from '#/shared/form/string-parser';
import { NoDataScreen } from '#/shared/images/no-data';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { ReviewsView } from '#/shared/review/reviews-view';
import { type Service, variationsIn } from '#/shared/service/service-model';
import {
  ServiceDetailsShimmer,
  ServiceFaqs,
  ServiceOverview,
  ServicePage,
  ServiceReviews,
  tabSpace,
} from '#/shared/service/service-page';
import { side } from '#/shared/side/side';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { PvServiceDetailsController } from './pv-service-details-controller';
import { ServiceHead, ServiceHeadShimmer } from './service-head';

export default observer(function ServiceDetailsScreen({ id }: { id: string }) {
  // The function runs on the first render only, so the controller and what it has loaded last as
  // long as the page. Building it directly in the body would start with empty data at each render.
  const [details] = useState(() => new PvServiceDetailsController());
  const reviews = find(PvReviewController);
  // Starts both requests side by side. Nothing waits for them here, because the `Load` objects
  // hold the outcome and the observers redraw. A new `id` loads again into the same controller.
  useEffect(() => {
    void details.getServiceDetailsData(id);
    void details.getServiceFAQData(id);
  }, [details, id]);
  // Fills the list that `Reviews` reads below, and loads it again on `review` news. Both must use
  // the same service id.
  useFresh(() => reviews.getServiceReview(id), ['review']);
  return (
    <Screen title={t('service_details')} cards bare={layout.isPhone}>
      <Loaded load={details.service} placeholder={<ServiceDetailsShimmer head={<ServiceHeadShimmer />} />}>
        {(service) =>
          service ? (
            <ServicePage
              head={<ServiceHead service={service} />}
              tabs={[
                {
                  value: 'overview',
                  label: t('service_overview'),
                  view: <ServiceOverview service={service} />,
                },
                { value: 'prices', label: t('price_table'), view: <PriceTable service={service} /> },
                { value: 'faqs', label: t('faqs'), view: <Questions details={details} /> },
                { value: 'reviews', label: capitalised(t('reviews')), view: <Reviews service={service} /> },
              ]}
            />
          ) : (
            <NoDataScreen type="service" text="service_is_gone" />
          )
        }
      </Loaded>
    </Screen>
  );
});

/**
 * Price list of the variations for the current zone; the number in the heading counts these rows,
 * not all variations of the service. A variant such as "Deep-Clean" becomes "deep clean" before
 * `capitalised` gets it.
 */
const PriceTable = observer(function PriceTable({ service }: { service: Service }) {
  // `toSorted` returns a new array and leaves the model's own order alone. A missing price counts
  // as 0 and comes first: 300, none, 120 becomes none, 120, 300.
  const rows = variationsIn(service, side().zone()).toSorted((a, b) => (a.price ?? 0) - (b.price ?? 0));
  return (
    <div className={tabSpace}>
      <h3 className="text-large mb-2 font-medium">
        {t(rows.length === 1 ? 'variation_available' : 'variations_available', {
          count: rows.length,
        })}
      </h3>
      <dl className="divide-line divide-y">
        {rows.map(({ id, variant = '', price }) => (
          <div key={id} className="flex min-h-13 items-center justify-between gap-4 py-2">
            <dt className="min-w-0 wrap-anywhere">
              {capitalised(variant.replaceAll('-', ' ').toLowerCase())}
            </dt>
            <dd dir="ltr" className="text-brand shrink-0 font-medium">
              {PriceConverter.exactly(price)}
            </dd>
          </div>
        ))}
      </dl>
    </div>
  );
});

/**
 * The inner function gets a list that has already loaded, so an empty one means that there are no
 * questions, not that they are still on their way.
 */
const Questions = observer(function Questions({ details }: { details: PvServiceDetailsController }) {
  return (
    <Loaded load={details.faqs}>
      {(faqs) =>
        faqs.length > 0 ? (
          <ServiceFaqs faqs={faqs} />
        ) : (
          <EmptyView picture={Images.help} title={t('no_faq_found')} />
        )
      }
    </Loaded>
  );
});

/**
 * Distinguishes a service that has ratings but no written reviews from one that isn't rated. The
 * first gets a heading and a short hint; the second goes to `ReviewsView` without a heading. While
 * the list loads, `items` is undefined and its length isn't 0, so the hint doesn't appear too
 * early.
 */
const Reviews = observer(function Reviews({ service }: { service: Service }) {
  const reviews = find(PvReviewController).serviceReviews(service.id ?? '');
  return (
    <ServiceReviews reviews={reviews}>
      {reviews.isRated && <h3 className="text-large mb-3 font-medium">{t('my_reviews')}</h3>}
      {reviews.isRated && reviews.items?.length === 0 ? (
        <p className="text-hint">{t('you_have_not_review_yet')}</p>
      ) : (
        <ReviewsView list={reviews} row={(review) => <ReviewItem review={review} of={service} />} />
      )}
    </ServiceReviews>
  );
});
