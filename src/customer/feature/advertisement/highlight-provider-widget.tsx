/*
 * Shows the advertisements of providers as a carousel inside a section of the home page.
 * `HomeSection` gets the list of `AdvertisementController` and calls the child function with the
 * advertisements to draw. `Slides` then decides how long each slide stays: the carousel reports
 * the current index, a card reports the end of its film, and both states together set the
 * carousel's timer.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { MyFavoriteController } from '#/customer/feature/favorite/my-favorite-controller';
import { HomeSection } from '#/customer/feature/home/home-section';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import {
  AdvertisementProfilePromotionWidget,
  AdvertisementVideoPromotionWidget,
} from '#/shared/advertisement/advertisement-card';
import type { Advertisement } from '#/shared/advertisement/advertisement-model';
import { Carousel } from '#/ui/lists/carousel';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { AdvertisementController } from './advertisement-controller';

/** Section of the home page with the advertisements of providers. */
export const HighlightProviderWidget = observer(function HighlightProviderWidget({
  className = '',
}: {
  className?: string;
}) {
  // Shared by the placeholder and the loaded section, so the heading stays the same when the
  // slides replace the skeleton.
  const heading = (
    <>
      <img src={Images.highlightProvider} alt="" width={50} className="absolute end-0 top-0" />
      <h2 className="text-extra-large pe-10 font-bold">{t('highlight_for_you')}</h2>
      <p className="text-hint mb-3 pe-10">{t('see_our_most_popular_providers_and_service')}</p>
    </>
  );
  return (
    <HomeSection
      list={find(AdvertisementController).advertisementList}
      className={`bg-accent/10 relative flex flex-col rounded-xl px-4 pt-4 pb-3 ${className}`}
      placeholder={
        <>
          {heading}
          <div className="card mb-7.5 overflow-hidden">
            <Skeleton className="aspect-video rounded-none" />
            <div className="h-25" />
          </div>
        </>
      }
    >
      {(advertisements) => (
        <>
          {heading}
          <Slides advertisements={advertisements} />
        </>
      )}
    </HomeSection>
  );
});

/**
 * The type alone isn't enough: without a video path no film could end, and the carousel would wait
 * on that slide for good.
 */
const hasFilm = ({ type, promotionalVideoFullPath }: Advertisement) =>
  type === 'video_promotion' && promotionalVideoFullPath !== undefined;

/** Carousel that changes slides by itself, but lets a film play to its end. */
const Slides = observer(function Slides({ advertisements }: { advertisements: readonly Advertisement[] }) {
  const [current, setCurrent] = useState(0);
  // Ids of the films that have ended, so that none plays twice. A refresh replaces the objects, but not the
  // ids.
  const [seen, setSeen] = useState<ReadonlySet<string>>(new Set());
  // After a refresh the list may be empty or shorter than the index. The empty object then counts
  // as no film, so the timer keeps running.
  const shown = advertisements[current] ?? {};
  return (
    <Carousel
      label={t('highlight_for_you')}
      className="grow"
      every={hasFilm(shown) && !seen.has(shown.id ?? '') ? undefined : 4}
      marks={advertisements.length > 2 ? 'counter' : 'dots'}
      onSlide={setCurrent}
    >
      {advertisements.map((advertisement) => {
        // An advertisement without an id is recorded as seen under the empty string, the same
        // fallback that the timer uses for its lookup.
        const { id = '', provider = {}, providerId = '' } = advertisement;
        const card = { advertisement, to: pages.provider({ id: providerId }) };
        // For a film A followed by a profile B, the timer is off while A plays. `onEnd` puts A
        // into a new set, because React ignores a state that is the same object, and `every`
        // becomes 4. When the carousel returns to A, its id is in the set, so the timer runs at
        // once.
        return advertisement.type === 'video_promotion' ? (
          <AdvertisementVideoPromotionWidget
            key={id}
            {...card}
            onEnd={() => setSeen((seen) => new Set([...seen, id]))}
          />
        ) : (
          <AdvertisementProfilePromotionWidget
            key={id}
            {...card}
            isFavorite={find(MyFavoriteController).providers.has(provider)}
          />
        );
      })}
    </Carousel>
  );
});
