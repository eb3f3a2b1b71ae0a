/*
 * Draws an advertisement's card in two forms, which differ in what they hand to the shared
 * `Frame`: the medium on top, and the contents of the row below it. The profile form passes the
 * provider's pictures, a heart and `Standing`; the video form passes a video that plays by itself,
 * and an arrow. The cards keep no state of their own, so the favorite mark and the link come from
 * the caller.
 */
import { ArrowRight, Heart } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import type { ProviderData } from '#/shared/provider/provider-model';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { RatingFigure } from '#/ui/rating';
import { t } from '#/ui/texts';

import type { Advertisement } from './advertisement-model';
import { PromotionVideo } from './promotion-video';

interface CardProps {
  advertisement: Advertisement;
  /** URL of the provider's page. A preview has none, so its card is no link. */
  to?: string | undefined;
}

interface ProfileProps extends CardProps {
  /**
   * Only fills and colors the heart, which takes no clicks and is hidden from screen readers.
   */
  isFavorite?: boolean;
}

/** An advertisement with pictures of the provider. */
export const AdvertisementProfilePromotionWidget = observer(function AdvertisementProfilePromotionWidget({
  advertisement,
  to,
  isFavorite = false,
}: ProfileProps) {
  const { providerCoverImageFullPath, providerProfileImageFullPath } = advertisement;
  return (
    <Frame
      advertisement={advertisement}
      to={to}
      media={<Picture src={providerCoverImageFullPath} alt="" className="size-full" />}
      logo={<Picture src={providerProfileImageFullPath} alt="" className="size-15 rounded-full" />}
      end={
        <Heart
          size={20}
          aria-hidden
          className={`self-start ${isFavorite ? 'text-danger fill-current' : 'text-hint'}`}
        />
      }
    >
      <Standing {...advertisement} />
    </Frame>
  );
});

interface VideoProps extends CardProps {
  /** Called when the video has ended, or can't be played. */
  onEnd?: () => void;
}

/**
 * Without a video path the card shows the cover picture and never calls `onEnd`, so a caller can't
 * wait for it then. With a video, `onEnd` may come more than once, because each check that finds
 * the video stalled reports it.
 */
export const AdvertisementVideoPromotionWidget = observer(function AdvertisementVideoPromotionWidget({
  advertisement,
  to,
  onEnd,
}: VideoProps) {
  const { promotionalVideoFullPath, providerCoverImageFullPath } = advertisement;
  return (
    <Frame
      advertisement={advertisement}
      to={to}
      media={
        promotionalVideoFullPath ? (
          <PromotionVideo src={promotionalVideoFullPath} cover={providerCoverImageFullPath} onEnd={onEnd} />
        ) : (
          <Picture src={providerCoverImageFullPath} alt="" className="size-full" />
        )
      }
      end={
        <span className="bg-filled text-on-primary grid size-11 shrink-0 place-items-center rounded-lg">
          <ArrowRight size={20} aria-hidden />
        </span>
      }
    />
  );
});

interface FrameProps extends CardProps {
  media: ReactNode;
  logo?: ReactNode;
  end: ReactNode;
  children?: ReactNode;
}

function Frame({ advertisement: { title, description }, to, media, logo, end, children }: FrameProps) {
  // `min-w-0` lets the text column shrink below the width of its content. Without it, a long title
  // would push `end` out of the row instead of being truncated.
  return (
    <article className="card card-link flex h-full flex-col overflow-hidden">
      <div className="desktop:grow aspect-video overflow-hidden">{media}</div>
      <div className="desktop:min-h-27.5 desktop:flex-none flex min-h-25 flex-1 items-center gap-3 p-3">
        {logo}
        <div className="min-w-0 flex-1">
          <h3 className="text-large truncate font-bold">
            {to ? (
              <PageLink to={to} className="card-cover">
                {title}
              </PageLink>
            ) : (
              title
            )}
          </h3>
          <p className="text-hint line-clamp-2">{description}</p>
          {children}
        </div>
        {end}
      </div>
    </article>
  );
}

/**
 * These names must match the fields of `Advertisement`, which is spread into the props. As all are
 * optional, a renamed field would just vanish from the card, without a type error.
 */
interface StandingProps {
  readonly providerRating?: boolean | undefined;
  readonly providerReview?: boolean | undefined;
  readonly provider?: ProviderData | undefined;
}

/** The provider's rating and number of reviews, if the advertisement is set to show them. */
const Standing = observer(function Standing({
  providerRating,
  providerReview,
  provider = {},
}: StandingProps) {
  // A missing provider or figure counts as 0. The defaults replace only undefined, not null.
  const { avgRating = 0, ratingCount = 0 } = provider;
  return (
    <p className="text-small text-hint mt-0.5 flex items-center gap-2">
      {providerRating && <RatingFigure value={avgRating} />}
      {providerRating && providerReview && <span className="bg-line h-3.5 w-px" />}
      {providerReview && t('ratings_count', { count: ratingCount })}
    </p>
  );
});
