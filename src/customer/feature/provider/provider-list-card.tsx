/*
 * Draws one provider as a card for a list. The names of its services are reduced to a few distinct
 * ones first, and the count of further services is then derived from how many names remain. The
 * link to the provider's page sits on the name, and the favorite button comes last, raised in the
 * corner as a control of its own.
 */
import { observer } from 'mobx-react-lite';

import { FavoriteIconWidget } from '#/customer/feature/favorite/favorite-icon-widget';
import { pages } from '#/customer/pages';
import type { ProviderData } from '#/shared/provider/provider-model';
import { MvRatingInline } from '#/shared/provider/rating-inline';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { Chip } from '#/ui/chip';
import { PageLink } from '#/ui/page-link';
import { digits, t } from '#/ui/texts';

import { MvLevelBadge, ProviderAvatar, ProviderPlace } from './provider-parts';

const mostNamed = 3;

/** Returns the names of up to three sub-categories that the provider offers. */
const mvProviderServiceNames = ({ subscribedServices = [] }: ProviderData) =>
  [...new Set(subscribedServices.map(({ subCategory }) => subCategory?.name ?? ''))]
    .filter(Boolean)
    .slice(0, mostNamed);

/**
 * Availability is mentioned only if it is exactly false. An undefined value shows no chip, so a
 * provider with unknown availability isn't called unavailable.
 */
export const MvProviderListCard = observer(function MvProviderListCard({
  provider,
}: {
  provider: ProviderData;
}) {
  const { id = '', companyName, verifiedBadge, accountType, totalServiceServed = 0 } = provider;
  // Duplicates and missing names go before the cut to three, so they don't use up places.
  // Cleaning, Cleaning, no name, Plumbing gives Cleaning and Plumbing, in the order of their first
  // appearance.
  const names = mvProviderServiceNames(provider);
  // A total of 7 with three names shown gives 4, hence the chip "+4". Without a total the number
  // of names stands in for it, the result is 0 and no such chip appears.
  const others = (provider.subscribedServicesCount ?? names.length) - names.length;
  return (
    <article className="card card-link flex h-full flex-col gap-2.5 p-4">
      <div className="flex gap-3">
        <ProviderAvatar provider={provider} size={58} />
        <div className="min-w-0 flex-1 pe-7">
          <h2 className="text-large flex items-center gap-1 font-bold">
            <PageLink to={pages.provider({ id })} className="card-cover truncate">
              {companyName}
            </PageLink>
            {verifiedBadge && <VerifiedMark />}
          </h2>
          <div className="my-1 flex flex-wrap gap-1.5 empty:hidden">
            <MvLevelBadge provider={provider} />
            {accountType === 'company' && <Chip>{t('mv_provider_company')}</Chip>}
            {provider.serviceAvailability === false && <Chip tone="danger">{t('unavailable')}</Chip>}
          </div>
          <p className="text-small text-hint flex flex-wrap items-center gap-x-1.5">
            <MvRatingInline {...provider} />
            <span aria-hidden>·</span>
            {t('mv_provider_jobs_done', { count: totalServiceServed })}
          </p>
        </div>
      </div>
      <ProviderPlace provider={provider} />
      {names.length > 0 && (
        <div className="flex flex-wrap gap-1.5">
          {names.slice(0, -1).map((name) => (
            <Chip key={name}>{name}</Chip>
          ))}
          {/* Keeps the number of further services, such as "+4", on the same line as the last name. */}
          <span className="flex min-w-0 gap-1.5">
            <Chip>{names.at(-1) ?? ''}</Chip>
            {others > 0 && <Chip>{`+${digits(others)}`}</Chip>}
          </span>
        </div>
      )}
      {/* The label only looks like a button, since the whole card is a link. Wide windows don't show it. */}
      <span
        aria-hidden
        className="bg-filled text-on-primary desktop:hidden mt-auto grid min-h-10 place-items-center rounded-lg font-medium"
      >
        {t('mv_provider_profile')}
      </span>
      <FavoriteIconWidget provider={provider} className="absolute end-1 top-1 z-1" />
    </article>
  );
});
