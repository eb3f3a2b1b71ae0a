/*
 * Draws a panel with a service's picture, discount label, rating, lowest price, short description
 * and an optional action, plus a placeholder for the loading time. `priceOf` yields the lowest
 * price and the discount, and `VariationPrice` then checks again whether that price reaches the
 * discount's minimum purchase. Card and placeholder share the class strings `card` and `picture`,
 * so a change to either string moves both alike.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Picture } from '#/ui/picture';
import { RatingFigure } from '#/ui/rating';
import { Skeleton, TextSkeleton } from '#/ui/skeleton';

import { DiscountTag } from './discount-tag';
import type { Service } from './service-model';
import { priceOf, VariationPrice } from './service-price';

/**
 * The negative top margin pulls the card over the element before it, and `relative z-1` keeps it
 * painted on top there.
 */
const card = 'card relative z-1 -mt-7 mx-2.5 tablet:mx-6 flex gap-3 p-3';
const picture = 'tablet:h-[105px] h-[90px] w-[105px] rounded-lg';

interface InformationProps {
  service: Service;
  /** What can be done with it. */
  action?: ReactNode;
}

/** What one asks first: how good, how much, what it is. */
export const ServiceInformationCard = observer(function ServiceInformationCard({
  service,
  action,
}: InformationProps) {
  const { thumbnailFullPath, avgRating = 0, ratingCount = 0, shortDescription } = service;
  // `lowest` is 0 if the service has no price. The label shows `discount` even where `lowest` is
  // below the minimum purchase; only the price depends on that.
  const { lowest, discount } = priceOf(service);
  // Placed twice below, with CSS showing one at a time: under the picture on narrow screens,
  // beside the price from tablet width. The comparison gives `false` without ratings, which React
  // leaves out, whereas a bare 0 would be printed.
  const rating = ratingCount > 0 && (
    <RatingFigure value={avgRating} count={ratingCount} decimals={2} size={16} />
  );
  return (
    <section className={card}>
      <div className="flex shrink-0 flex-col items-center gap-1.5">
        <div className="relative">
          <Picture src={thumbnailFullPath} alt="" className={picture} />
          <div className="absolute start-1.5 top-1.5 flex">
            <DiscountTag discount={discount} />
          </div>
        </div>
        <div className="tablet:hidden">{rating}</div>
      </div>
      <div className="flex min-w-0 flex-1 flex-col gap-1">
        <div className="flex items-start justify-between gap-3">
          <div className="tablet:block hidden">{rating}</div>
          <div className="text-large">
            <VariationPrice service={service} price={lowest} />
          </div>
        </div>
        <p className="text-hint line-clamp-3">{shortDescription}</p>
        {action && <div className="mt-auto flex justify-end">{action}</div>}
      </div>
    </section>
  );
});

/** Stands where the card will be. */
export const InformationShimmer = () => (
  <div className={card}>
    <Skeleton className={picture} />
    <div className="tablet:h-[105px] flex h-[117px] flex-1 flex-col">
      <TextSkeleton className="text-large w-1/2" />
      <TextSkeleton />
      <Skeleton className="ms-auto mt-auto h-11 w-24" />
    </div>
  </div>
);
