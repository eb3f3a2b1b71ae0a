/*
 * Shows a favourite provider as a card with rating, place and two figures, and links to the
 * provider's page. The favourite can be removed by swiping the row or by tapping the heart, and
 * both ways end in the same confirming question. The card doesn't take itself out of the list; it
 * only draws the provider it is given.
 */
import { observer } from 'mobx-react-lite';

import { ProviderAvatar, ProviderPlace } from '#/customer/feature/provider/provider-parts';
import { pages } from '#/customer/pages';
import type { ProviderData } from '#/shared/provider/provider-model';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { SwipeRow } from '#/ui/lists/swipe-row';
import { PageLink } from '#/ui/page-link';
import { Rating } from '#/ui/rating';
import { digits, t } from '#/ui/texts';

import { askToRemove } from './ask-to-remove';
import { FavoriteIconWidget } from './favorite-icon-widget';

export const FavoriteProviderItemView = observer(function FavoriteProviderItemView({
  provider,
}: {
  provider: ProviderData;
}) {
  // Missing texts become empty strings, so the link and the swipe label can be built from an
  // incomplete provider.
  const { id = '', companyName = '', verifiedBadge } = provider;
  // Missing figures count as 0, so a new provider shows zeros instead of gaps.
  const { avgRating = 0, ratingCount = 0, subscribedServicesCount = 0, totalServiceServed = 0 } = provider;
  return (
    <SwipeRow label={`${t('remove')}: ${companyName}`} onDelete={() => askToRemove({ provider })}>
      <article className="card card-link flex h-full flex-col gap-3 p-3">
        <div className="flex items-center gap-3">
          <ProviderAvatar provider={provider} size={60} />
          <div className="min-w-0 flex-1">
            <h2 className="flex items-center gap-1 pe-9 font-medium">
              <PageLink to={pages.provider({ id })} className="card-cover truncate">
                {companyName}
              </PageLink>
              {verifiedBadge && <VerifiedMark />}
            </h2>
            <p className="text-small text-hint flex items-center gap-1.5">
              <Rating value={avgRating} size={15} />
              {t('ratings_count', { count: ratingCount })}
            </p>
            <ProviderPlace provider={provider} />
          </div>
        </div>
        <dl className="mt-auto grid grid-cols-2 gap-2.5">
          <ProviderInfoButton value={subscribedServicesCount} label={t('services')} />
          <ProviderInfoButton value={totalServiceServed} label={t('services_provided')} />
        </dl>
        <FavoriteIconWidget confirmRemoval provider={provider} className="absolute end-0 top-0 z-1" />
      </article>
    </SwipeRow>
  );
});

/**
 * The label comes first in the markup, as a description list needs `dt` before `dd`; the reversed
 * column puts the number above it on the screen. `digits` formats the number for display.
 */
const ProviderInfoButton = ({ value, label }: { value: number; label: string }) => (
  <div className="bg-soft flex flex-col-reverse rounded-lg px-2 py-1.5 text-center">
    <dt className="text-hint text-small">{label}</dt>
    <dd className="text-brand font-medium">{digits(value)}</dd>
  </div>
);
