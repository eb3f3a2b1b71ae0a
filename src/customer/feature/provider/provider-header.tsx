/*
 * Draws the head of a provider's page from props alone: cover picture, avatar, name, badges,
 * place, three figures and the contact buttons. Nothing is loaded or stored here, so the caller
 * decides when the data is fresh. The URL of the reviews page is built once and used twice, by the
 * first figure's label and by the button at the bottom. Missing data never stops the drawing: it
 * turns into a dash, a zero or an element that is left out.
 */
import { MessageSquareText, Phone } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { FavoriteIconWidget } from '#/customer/feature/favorite/favorite-icon-widget';
import { pages } from '#/customer/pages';
import { call } from '#/shared/phone/call';
import { phoneText } from '#/shared/phone/phone-text';
import type { ProviderData } from '#/shared/provider/provider-model';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { readInstant } from '#/shared/time/read';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { digits, t, texts } from '#/ui/texts';

import { MvLevelBadge, ProviderAvatar, ProviderPlace } from './provider-parts';

/**
 * Shown in place of a figure that can't be given: the average of a provider without ratings, or a
 * joining month without a readable date.
 */
const nothing = '—';

/** Returns the month since when the provider has been a member, such as "March 2021". */
function mvMemberSince(createdAt: string | undefined) {
  const date = readInstant(createdAt);
  // This check has to come before the formatting, because `format(undefined)` prints the current
  // month, and a provider without a date would seem to have just joined.
  if (!date) return nothing;
  // No time zone is given, so the device's own applies: 2021-03-31T23:30Z reads as April 2021
  // where the clock is two hours ahead of UTC.
  return new Intl.DateTimeFormat(texts.language, { month: 'long', year: 'numeric' }).format(date);
}

interface HeaderProps {
  provider: ProviderData;
  /**
   * Takes precedence over the provider's own `ratingCount` in the label of the first figure. While
   * it is undefined that count is used, and 0 if both are missing.
   */
  reviewCount: number | undefined;
  /** Button to write to the provider; missing if the page has one at its bottom. */
  contact?: ReactNode;
}

/** Head of a provider's page: name, rating, number of jobs and contacts. */
export const MvProviderHeader = observer(function MvProviderHeader({
  provider,
  reviewCount,
  contact,
}: HeaderProps) {
  // `ratingCount` decides whether an average is shown at all: with 12 ratings and an average of 4
  // the figure is built from "4.0", with 0 ratings it is the dash, whatever `avgRating` holds.
  const {
    id = '',
    companyName,
    companyPhone = '',
    coverImageFullPath,
    ratingCount = 0,
    avgRating = 0,
  } = provider;
  const reviews = pages.providerReviews({ id });
  // An empty number, or one without a digit such as "-", gets no call button. This doesn't check
  // that the number is complete.
  const canBeCalled = /\d/.test(companyPhone);
  return (
    <section className="bg-card tablet:rounded-xl overflow-hidden pb-5">
      <Picture
        urgent
        src={coverImageFullPath}
        alt=""
        placeholder={<span className="absolute inset-0 bg-gradient-to-bl from-[#0e3b21] to-[#0b1f13]" />}
        className="desktop:h-70 tablet:h-56 h-35 w-full [&_img]:object-[50%_20%]"
      />
      <div className="tablet:px-6 px-4">
        <div className="relative -mt-10.5 flex items-end justify-between">
          <span className="bg-card rounded-full p-[3px]">
            <ProviderAvatar provider={provider} size={84} />
          </span>
          <div className="desktop:-mb-3 flex items-center gap-2">
            {contact}
            <FavoriteIconWidget provider={provider} className="-me-2" />
          </div>
        </div>
        <h2 className="text-over-large mt-2 flex items-center gap-1.5 leading-snug font-bold">
          <span className="line-clamp-2 min-w-0">{companyName}</span>
          {provider.verifiedBadge && <VerifiedMark size={20} />}
        </h2>
        <div className="my-2 flex flex-wrap gap-1.5">
          <MvLevelBadge provider={provider} />
          {provider.accountType === 'company' && <Chip>{t('mv_provider_company')}</Chip>}
          {provider.serviceAvailability !== undefined && (
            <Chip tone={provider.serviceAvailability ? 'success' : 'danger'}>
              {t(provider.serviceAvailability ? 'available' : 'unavailable')}
            </Chip>
          )}
        </div>
        <ProviderPlace provider={provider} lines={2} />
        <dl className="bg-soft divide-line large-letters:grid-cols-1 large-letters:gap-3 large-letters:divide-x-0 mt-4 grid max-w-xl grid-cols-3 divide-x rounded-xl py-3 text-center">
          <Figure
            value={ratingCount < 1 ? nothing : `★ ${digits(avgRating.toFixed(1))}`}
            label={t('mv_provider_reviews_count', {
              count: reviewCount ?? provider.ratingCount ?? 0,
            })}
            opens={reviews}
          />
          <Figure value={digits(provider.totalServiceServed ?? 0)} label={t('mv_provider_jobs')} />
          <Figure value={mvMemberSince(provider.createdAt)} label={t('mv_provider_member_since')} />
        </dl>
        <div className="mt-4 flex max-w-xl flex-wrap gap-2.5 *:flex-1 *:px-2! *:whitespace-nowrap">
          {canBeCalled && (
            <Button look="outlined" icon={<Phone size={18} />} onClick={() => call(companyPhone)}>
              {phoneText(companyPhone)}
            </Button>
          )}
          <Button
            look="outlined"
            icon={<MessageSquareText size={18} />}
            onClick={() => navigator.to(reviews)}
          >
            {t('mv_provider_see_reviews')}
          </Button>
        </div>
      </div>
    </section>
  );
});

interface FigureProps {
  /**
   * Text ready to show: the caller has already formatted numbers and dates.
   */
  value: string;
  label: string;
  /** URL of a page with details about `value`. */
  opens?: string;
}

/**
 * The label comes first in the markup, since a `dt` has to precede its `dd`, while
 * `flex-col-reverse` puts the value above it on the screen.
 */
const Figure = ({ value, label, opens }: FigureProps) => (
  <div className="relative flex min-w-0 flex-col-reverse justify-end px-2">
    <dt className="text-hint text-small">
      {opens ? (
        <PageLink to={opens} className="card-cover underline-offset-2 hover:underline">
          {label}
        </PageLink>
      ) : (
        label
      )}
    </dt>
    <dd className="text-large font-bold">{value}</dd>
  </div>
);
