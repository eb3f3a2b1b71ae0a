/*
 * Draws a teaser with a short text over a faded map picture, whose link leads to the page of
 * nearby providers. It keeps no state and loads nothing.
 */
import { ArrowRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

/** Card that opens the map of nearby providers. */
export const ExploreProviderCard = observer(function ExploreProviderCard({
  className,
}: {
  className: string;
}) {
  // Both pictures are positioned absolutely, so the heading and the texts need `relative` to be
  // painted above them. `pe-32` keeps 8rem free at the end for the second picture, which is 7.5rem
  // wide. The empty `alt` texts make screen readers skip the pictures.
  return (
    <section className={`mt-7 flex px-4 ${className}`}>
      <article className="card card-link flex min-h-52.5 flex-1 flex-col justify-center overflow-hidden p-4 pe-32">
        <img
          src={Images.mapBackground}
          alt=""
          className="absolute inset-0 size-full rounded-xl object-cover opacity-30"
        />
        <img
          src={Images.exploreProvider}
          alt=""
          className="absolute end-0 bottom-0 h-35 w-30 object-contain"
        />
        <h2 className="text-large relative font-medium">{t('explore_nearby_providers')}</h2>
        <p className="text-small text-hint relative mt-1.5 mb-2.5">{t('find_services_just_near_you')}</p>
        <p className="relative flex items-center gap-1.5">
          <PageLink
            to={pages.nearbyProviders({ tabIndex: 1 })}
            className="card-cover text-brand font-medium underline"
          >
            {t('see_providers')}
          </PageLink>
          <ArrowRight size={18} className="text-brand" aria-hidden />
        </p>
      </article>
    </section>
  );
});
