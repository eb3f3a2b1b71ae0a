/*
 * Draws the top of a service's page as a banner with the name over it and a card that overlaps the
 * banner's lower edge. The price and the discount both come from one `priceOf` call, and the
 * caller supplies the button as children. The shimmer uses the same class strings for banner, card
 * and picture, so the layout keeps its shape when the service arrives.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { DiscountTag } from '#/shared/service/discount-tag';
import type { Service } from '#/shared/service/service-model';
import { priceOf, VariationPrice } from '#/shared/service/service-price';
import { Picture } from '#/ui/pictures/picture';
import { RatingFigure } from '#/ui/rating';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';

const banner = 'desktop:h-70 tablet:rounded-lg h-37.5 w-full';
/**
 * The negative top margin pulls the card up over the banner, and `relative z-1` keeps it in front.
 */
const card = 'card relative z-1 -mt-7 mx-2.5 tablet:mx-6 flex gap-3 p-3';
/**
 * Shared with the shimmer: a size changed here changes the placeholder too.
 */
const picture = 'tablet:h-[105px] h-[90px] w-[105px] rounded-lg';

interface ServiceHeadProps {
  service: Service;
  /** Button that puts the service into the cart. */
  children: ReactNode;
}

/** Head of a service's page: pictures, name, rating and price. */
export const ServiceHead = observer(function ServiceHead({ service, children }: ServiceHeadProps) {
  const { name, coverImageFullPath, thumbnailFullPath, shortDescription } = service;
  // A service without these figures counts as unrated, since a count of 0 hides the rating.
  const { avgRating = 0, ratingCount = 0 } = service;
  const { lowest, discount } = priceOf(service);
  // With a count of 0 this is `false`, which React draws as nothing; `ratingCount && …` would
  // print the 0. The element is placed twice below, under the picture for narrow screens and
  // beside the price from tablet width on, and the classes hide one of the two.
  const rating = ratingCount > 0 && (
    <RatingFigure value={avgRating} count={ratingCount} decimals={2} size={16} />
  );
  return (
    <>
      <div className="relative">
        <Picture urgent src={coverImageFullPath} alt="" className={banner} />
        <h2 className="text-extra-large tablet:rounded-lg absolute inset-0 grid place-items-center bg-black/60 px-5 pb-6 text-center font-medium wrap-anywhere text-white">
          <span className="line-clamp-2">{name}</span>
        </h2>
      </div>
      <section className={card}>
        <div className="flex shrink-0 flex-col items-center gap-1.5">
          <div className="relative">
            <Picture src={thumbnailFullPath} alt="" className={picture} />
            <div className="absolute start-0 top-0 flex overflow-hidden rounded-ss-lg">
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
          <div className="mt-auto flex justify-end">{children}</div>
        </div>
      </section>
    </>
  );
});

export const ServiceHeadShimmer = () => (
  <>
    <Skeleton className={`${banner} rounded-none`} />
    <div className={card}>
      <Skeleton className={picture} />
      <div className="tablet:h-[105px] flex h-[117px] flex-1 flex-col">
        <TextSkeleton className="text-large w-1/2" />
        <TextSkeleton />
        <Skeleton className="ms-auto mt-auto h-11 w-24" />
      </div>
    </div>
  </>
);
