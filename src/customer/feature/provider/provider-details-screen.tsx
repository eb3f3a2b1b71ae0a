/*
 * Shows a provider's page: header, working hours, earlier bookings, services and a button to write
 * to the provider. The screen owns the controller and starts both loads; Details is mounted once a
 * provider is known and draws the content. Details also watches the scroll position and reports it
 * upwards, which lets the screen swap its title for the company name. The contact button sits in
 * the footer, or in the header on a desktop layout.
 */
import { MessageCircle } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { EarlierBooking } from '#/customer/feature/booking/easy-booking-widget';
import { CartButton } from '#/customer/feature/cart/cart-widget';
import { UserController } from '#/customer/feature/profile/user-controller';
import { pages } from '#/customer/pages';
import { Loaded } from '#/shared/api/loaded';
import { ConversationController } from '#/shared/chat/conversation-controller';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import type { ProviderData } from '#/shared/provider/provider-model';
import { morvaneSession } from '#/shared/session/session';
import { Button } from '#/ui/button';
import { Shelf } from '#/ui/lists/shelf';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { scrollBoxOf } from '#/ui/scroll-box';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { TitleWidget } from '#/ui/title-widget';
import { layout } from '#/ui/width';

import { ProviderAvailabilityWidget } from './provider-availability-widget';
import { ProviderDetailsController, type ProviderDetailsContent } from './provider-details-controller';
import { MvProviderHeader } from './provider-header';
import { ProviderPremiumTagWidget } from './provider-premium-tag-widget';
import { ProviderServiceSections } from './provider-service-sections';

export default observer(function ProviderDetailsScreen({ id }: { id: string }) {
  const [controller] = useState(() => new ProviderDetailsController(id));
  // The two loads run side by side and neither is awaited, so slow or failing bookings don't hold
  // back the details.
  useFresh(() => {
    void controller.getProviderDetailsData();
    void controller.getRebookingListForProvider();
  }, ['review', 'booking']);
  const [isPastHead, setPastHead] = useState(false);
  const provider = controller.details.value?.provider;
  const title = t('provider_details');
  // Undefined until the provider is loaded. Whether it is shown is decided in the footer by
  // `isSomebodyElse`.
  const contact = provider && <CuMessageProviderBar provider={provider} />;
  return (
    <Screen
      title={isPastHead ? (provider?.companyName ?? title) : title}
      name={provider?.companyName ?? title}
      cards
      actions={<CartButton />}
      footer={!layout.isDesktop && isSomebodyElse(provider) && contact}
      onRefresh={() => controller.getProviderDetailsData()}
    >
      <Loaded load={controller.details} placeholder={<ProviderDetailsShimmer />}>
        {(details) =>
          details?.provider ? (
            <Details
              details={details}
              provider={details.provider}
              controller={controller}
              onPastHead={setPastHead}
            />
          ) : (
            <NoDataScreen type="provider" text="no_provider_found" />
          )
        }
      </Loaded>
    </Screen>
  );
});

/**
 * `provider` is passed beside `details` because the parent has already checked that it exists, so
 * Details needn't test it again.
 */
interface DetailsProps {
  details: ProviderDetailsContent;
  provider: ProviderData;
  controller: ProviderDetailsController;
  /** Called when the page scrolls. `isPast` says whether the provider's name is out of sight. */
  onPastHead: (isPast: boolean) => void;
}

const Details = observer(function Details({ details, provider, controller, onPastHead }: DetailsProps) {
  const head = useRef<HTMLDivElement>(null);
  // Refs are set before effects run, so the head can be measured here. The parent passes a state
  // setter, which stays the same between renders, so the listener isn't removed and added again on
  // each one.
  useEffect(() => {
    const box = head.current && scrollBoxOf(head.current);
    if (!box) return undefined;
    // For a head 280 px high, a scroll position of 279 gives false and 280 gives true. Infinity
    // keeps the answer false if the head is no longer there.
    const look = () => onPastHead(box.scrollTop >= (head.current?.offsetHeight ?? Infinity));
    box.addEventListener('scroll', look, { passive: true });
    return () => box.removeEventListener('scroll', look);
  }, [onPastHead]);
  const { rebookingList, categoryItemList } = controller;
  const bookings = rebookingList.value ?? [];
  // Leaves out reloads: once there are bookings to show, they stay in place while newer ones are
  // fetched.
  const isWaiting = rebookingList.loading && !rebookingList.value;
  /**
   * Whether the earlier bookings take over 1 s to load. They then appear below the services instead of above,
   * so that nothing moves while the customer reads.
   */
  const [isLate, setLate] = useState(false);
  // The timer is cleared when the wait ends: bookings that arrive after 400 ms leave `isLate`
  // false, while those that take 1400 ms find it true. Nothing sets it back, so the bookings keep
  // their place until Details is unmounted.
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => setLate(true), 1000);
    return () => clearTimeout(timer);
  }, [isWaiting]);
  // False without bookings, so that no title stands above an empty shelf. It is built once and
  // placed at one of two spots below, depending on `isLate`.
  const lastBooking = bookings.length > 0 && (
    <section className="-mx-4 mt-5">
      <TitleWidget className="px-4">{t('last_booking')}</TitleWidget>
      <Shelf>
        {bookings.map((booking) => (
          <EarlierBooking key={booking.id} booking={booking} />
        ))}
      </Shelf>
    </section>
  );
  // During the first second of waiting, one skeleton stands for bookings and services together.
  // After that the services are drawn even if the bookings are still on their way.
  return (
    <>
      <div ref={head} className="max-tablet:-mx-4 max-tablet:-mt-4">
        <MvProviderHeader
          provider={provider}
          reviewCount={details.rating?.reviewCount}
          contact={
            layout.isDesktop && isSomebodyElse(provider) && <CuMessageProviderBar provider={provider} />
          }
        />
      </div>
      <div className="card mt-3 p-4">
        <ProviderAvailabilityWidget provider={provider} />
      </div>
      {configuration().isProMemberFeatureEnabled && morvaneSession.isLoggedIn && <ProviderPremiumTagWidget />}
      {isWaiting && !isLate ? (
        <Skeleton className="mt-5 h-60 rounded-xl" />
      ) : (
        <>
          {!isLate && lastBooking}
          <TitleWidget className="mt-5">{t('mv_provider_services_offered')}</TitleWidget>
          {categoryItemList.length > 0 ? (
            <ProviderServiceSections items={categoryItemList} provider={provider} />
          ) : (
            <NoDataScreen type="service" text="no_subscribed_subcategories_available" />
          )}
          {isLate && lastBooking}
        </>
      )}
    </>
  );
});

/** Whether the provider belongs to somebody else: customers don't need to write to their own business. */
function isSomebodyElse(provider: ProviderData | undefined) {
  // Stays undefined for guests and until the customer's profile is known; a provider with a
  // `userId` then counts as somebody else's.
  const own = morvaneSession.isLoggedIn ? find(UserController).userInfoModel?.id : undefined;
  // Without a `userId` there is nobody to start a conversation with, so the answer is false. If
  // both ids are "7", it is false as well.
  return Boolean(provider?.userId) && provider?.userId !== own;
}

/**
 * Opens a conversation with the provider's user account. Callers check `isSomebodyElse` first,
 * which also ensures that `userId` isn't empty.
 */
const CuMessageProviderBar = observer(function CuMessageProviderBar({
  provider,
}: {
  provider: ProviderData;
}) {
  const { userId = '' } = provider;
  const open = () => {
    // Guests are sent to another page first. It gets the current address as `redirect`, so that
    // the way back to this provider isn't lost.
    if (!morvaneSession.isLoggedIn)
      return navigator.to(pages.notLogged({ redirect: navigator.address, title: 'inbox' }));
    return find(ConversationController).createChannel({ id: userId });
  };
  return (
    <Button wide icon={<MessageCircle size={20} />} onClick={open}>
      {t('contact_provider')}
    </Button>
  );
});

/**
 * Follows the order of the loaded page, and its first block has the same negative margins as the
 * real head, so that little shifts when the content arrives.
 */
const ProviderDetailsShimmer = () => (
  <div className="flex flex-col gap-4">
    <Skeleton className="max-tablet:-mx-4 max-tablet:-mt-4 desktop:h-70 tablet:h-56 h-35 rounded-none" />
    <Skeleton className="h-8 w-1/2" />
    <Skeleton className="h-20 rounded-xl" />
    <Skeleton className="h-24 rounded-xl" />
    <Skeleton className="h-60 rounded-xl" />
  </div>
);
