/*
 * Draws the top of a service's page: a wide banner with the discount on it, and below it a card
 * with thumbnail, name, rating, price and short description. `ServiceHeadShimmer` draws the same
 * shape while the service loads. Both take their outer measures from the shared class strings, so
 * a change to these keeps the two in step.
 */
import { observer } from 'mobx-react-lite';

import { DiscountTag } from '#/shared/service/discount-tag';
import type { Service } from '#/shared/service/service-model';
import { priceOf, ServicePrice } from '#/shared/service/service-price';
import { Picture } from '#/ui/pictures/picture';
import { RatingFigure } from '#/ui/rating';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';

/**
 * Height and width of the banner, for the picture and its placeholder alike. If they differed, the
 * content below would jump when the service arrives.
 */
const banner = 'tablet:rounded-xl desktop:h-60 h-30 w-full';
const card = 'bg-card tablet:mt-4 tablet:rounded-xl p-4';

/** Pictures, name, rating and price of a service, as customers see them. */
export const ServiceHead = observer(function ServiceHead({ service }: { service: Service }) {
  const { name, coverImageFullPath, thumbnailFullPath, shortDescription } = service;
  // The defaults hide what has no data: without ratings there is no row of "0" stars, and without
  // variations there is no price.
  const { avgRating = 0, ratingCount = 0, variations = [] } = service;
  return (
    <>
      <div className="relative">
        <Picture urgent src={coverImageFullPath} alt="" className={banner} />
        <div className="absolute end-2 top-2 flex">
          <DiscountTag discount={priceOf(service).discount} />
        </div>
      </div>
      <section className={card}>
        <div className="flex gap-3">
          <Picture src={thumbnailFullPath} alt="" className="size-20 rounded-lg" />
          <div className="flex min-w-0 flex-1 flex-col gap-0.5">
            <h2 className="text-large line-clamp-4 font-medium wrap-anywhere">{name}</h2>
            {ratingCount > 0 && <RatingFigure value={avgRating} count={ratingCount} decimals={2} />}
            {variations.length > 0 && <ServicePrice service={service} />}
          </div>
        </div>
        <p className="text-hint mt-3 line-clamp-3">{shortDescription}</p>
      </section>
    </>
  );
});

/**
 * The block beside the thumbnail has a fixed height, to hold the place of name, rating and price,
 * whose real height isn't known yet.
 */
export const ServiceHeadShimmer = () => (
  <>
    <Skeleton className={`${banner} rounded-none`} />
    <div className={card}>
      <div className="flex gap-3">
        <Skeleton className="size-20 rounded-lg" />
        <div className="h-26 flex-1">
          <TextSkeleton className="text-large w-1/2" />
          <TextSkeleton className="w-1/4" />
        </div>
      </div>
      <TextSkeleton className="mt-3" />
    </div>
  </>
);
