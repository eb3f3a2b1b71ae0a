/*
 * Shows providers their business the way customers see it: a header with logo and rating, then
 * tabs for facts, services and reviews. The header and the facts are drawn from the overview that
 * PvUserProfileController holds. The other two tabs each find a controller of their own and ask it
 * for data, so they don't depend on fields of the profile. The three sources are refreshed under
 * separate news names: "profile", "offer" and "review".
 */
import {
  BadgeCheck,
  CalendarCheck,
  CalendarDays,
  CircleCheck,
  LayoutGrid,
  type LucideIcon,
  Mail,
  MapPin,
  Phone,
  Users,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { offeredIn, type SubscriptionModelData } from '#/provider/feature/catalogue/catalogue-models';
import { PvSubcategorySubscriptionController } from '#/provider/feature/catalogue/pv-subcategory-subscription-controller';
import { PvReviewController } from '#/provider/feature/review/pv-review-controller';
import { Loaded } from '#/shared/api/loaded';
import { capitalised } from '#/shared/form/string-parser';
import { useFresh } from '#/shared/news/use-fresh';
import { phoneText } from '#/shared/phone/phone-text';
import { ReviewsView } from '#/shared/review/reviews-view';
import { readInstant } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { MoreList } from '#/ui/lists/more-list';
import { Rows } from '#/ui/lists/rows';
import { Picture } from '#/ui/pictures/picture';
import { RatingFigure } from '#/ui/rating';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { TabPages } from '#/ui/tabs/tab-pages';
import { digits, t } from '#/ui/texts';

import { BusinessLogo } from './business-logo';
import { FactRow } from './fact-row';
import type { ProviderInfo } from './overview-model';
import { PvUserProfileController } from './pv-user-profile-controller';

export default observer(function ProviderPublicProfileScreen() {
  const profile = find(PvUserProfileController);
  // The reload is needed because getProviderInfo otherwise settles for the profile it has already
  // requested, and a provider who has just edited the business would see the old one here.
  useFresh(() => profile.getProviderInfo({ reload: true }), ['profile']);
  return (
    <Screen title={t('public_profile')} subtitle={t('how_customers_see_you')} bare width={720}>
      <Loaded load={profile.overview}>
        {({ providerInfo: info = {} }) => (
          <div className="bg-page desktop:bg-card desktop:my-6 desktop:overflow-hidden desktop:rounded-xl flex flex-1 flex-col">
            <Head info={info} />
            <TabPages
              label={t('public_profile')}
              pages={[
                { value: 'about', label: t('about_us'), view: <About info={info} /> },
                { value: 'services', label: t('services'), view: <Services /> },
                { value: 'reviews', label: capitalised(t('reviews')), view: <Reviews /> },
              ]}
            />
          </div>
        )}
      </Loaded>
    </Screen>
  );
});

const Head = observer(function Head({ info }: { info: ProviderInfo }) {
  // The defaults make a business without rating data count as one with 0 reviews. It then gets the
  // text about having no reviews instead of a rating of 0, which would look like a bad score.
  const { companyName, verifiedBadge, ratingCount = 0, avgRating = 0 } = info;
  return (
    <header className="flex items-center gap-4 p-4">
      <BusinessLogo info={info} className="size-20" />
      <div className="min-w-0 flex-1">
        <h2 className="text-extra-large line-clamp-2 leading-snug font-bold wrap-anywhere">{companyName}</h2>
        {verifiedBadge && (
          <p className="mt-1 flex items-center gap-1.5">
            <BadgeCheck size={18} aria-hidden className="text-verified shrink-0" /> {t('verified')}
          </p>
        )}
        {ratingCount > 0 ? (
          <RatingFigure value={avgRating} count={ratingCount} size={17} className="mt-1" />
        ) : (
          <p className="text-hint mt-1">{t('no_review_yet')}</p>
        )}
      </div>
    </header>
  );
});

const About = observer(function About({ info }: { info: ProviderInfo }) {
  const { companyAddress, createdAt, orderCount, serviceManCount, serviceCapacityPerDay } = info;
  // Turns 0 as well as undefined into undefined, so the row disappears: 12 servicemen are shown, 0
  // are not. The number of bookings served doesn't use this helper; it is compared with undefined
  // alone, so 0 still goes through digits.
  const count = (number: number | undefined) => (number ? digits(number) : undefined);
  // The order here is the order on the page. A fact that isn't known must end up as undefined or
  // an empty string, since that is what keeps its row out of the list below. For this reason
  // createdAt is tested before it is formatted.
  const facts: [icon: LucideIcon, name: string, value: ReactNode][] = [
    [MapPin, t('business_address'), companyAddress],
    [
      CalendarDays,
      t('member_since'),
      createdAt && <span lang="en">{showDay(readInstant(createdAt), 'MMM y')}</span>,
    ],
    [CircleCheck, t('booking_served'), orderCount === undefined ? undefined : digits(orderCount)],
    [Users, t('servicemen'), count(serviceManCount)],
    [CalendarCheck, t('service_capacity_per_day'), count(serviceCapacityPerDay)],
    [Phone, t('phone'), phoneText(info.companyPhone ?? '')],
    [Mail, t('email'), info.companyEmail],
  ];
  // React draws nothing for undefined or an empty string, so a fact without a value leaves no
  // empty row. The translated name serves as the key, so two facts must not share the same label.
  return (
    <div className="p-4">
      <Rows>
        {facts.map(
          ([icon, name, value]) => value && <FactRow key={name} icon={icon} name={name} value={value} />,
        )}
      </Rows>
    </div>
  );
});

const Services = observer(function Services() {
  const subscriptions = find(PvSubcategorySubscriptionController);
  useFresh(() => subscriptions.getMySubscriptionData(), ['offer']);
  // A subscription without an id gets the key '', so two of them in one list would share a key.
  return (
    <div className="flex flex-1 flex-col p-4">
      <MoreList
        list={subscriptions.all}
        gap={12}
        keyOf={({ id = '' }) => id}
        row={(subscription) => <Service subscription={subscription} />}
        empty={<EmptyView picture={<LayoutGrid />} title={t('no_subcategories_subscribed_yet')} />}
      />
    </div>
  );
});

const Service = observer(function Service({ subscription }: { subscription: SubscriptionModelData }) {
  const { name, imageFullPath } = subscription.subCategory ?? {};
  // The subscription's own count wins even when it is 0, because ?? falls back only on null or
  // undefined. Only then is the number worked out from the subcategory, or from an empty object if
  // that is missing too.
  const count = subscription.servicesCount ?? offeredIn(subscription.subCategory ?? {});
  return (
    <div className="flex items-center gap-3">
      <Picture src={imageFullPath} alt="" className="size-14 rounded-lg" />
      <div className="min-w-0 flex-1">
        <h3 className="truncate font-medium">{name}</h3>
        <p className="text-hint text-small">{t('services_count', { count })}</p>
      </div>
    </div>
  );
});

/** Reviews that Morvane has hidden are left out, since customers don't see them. */
const Reviews = observer(function Reviews() {
  const controller = find(PvReviewController);
  useFresh(() => controller.getProviderReview(), ['review']);
  // While items is undefined the filter is skipped and undefined is passed on, so a list that
  // hasn't loaded stays distinct from an empty one. A review is dropped only if isActive is
  // exactly false; one without the flag is kept. The value of hasMore is passed on as it is, not
  // worked out from the filtered items.
  const { items, hasMore, loading, failed, reason } = controller.reviews;
  return (
    <div className="flex flex-1 flex-col p-4">
      <ReviewsView
        list={{
          items: items?.filter(({ isActive }) => isActive !== false),
          hasMore,
          loading,
          failed,
          reason,
          // Calling through controller.reviews keeps the list as the receiver of the call and uses
          // whichever list the controller holds at that moment.
          more: () => controller.reviews.more(),
          retry: () => controller.reviews.retry(),
        }}
      />
    </div>
  );
});
