/*
 * Shows a signed-in customer's earlier bookings on a shelf of cards, from which they can be opened
 * or booked again. The list comes from the booking controller, and the home section gets it with a
 * placeholder and a function that draws the loaded bookings. Each card has two separate targets:
 * its link opens the details by id, while its round button hands the whole record to the
 * controller's cart check, which decides how booking again goes on.
 */
import { RotateCcw } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { HomeSection } from '#/customer/feature/home/home-section';
import { pages } from '#/customer/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { morvaneSession } from '#/shared/session/session';
import { readInstant } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { Shelf } from '#/ui/lists/shelf';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/status/skeleton';
import { digits, t } from '#/ui/texts';

import type { EasyReBooking } from './easy-re-booking-model';
import { ServiceBookingController } from './service-booking-controller';

/**
 * Shared by the cards and their placeholders, so that both have the same width: 70% of the window,
 * up to the limit of `max-w-80`. On a window 400 pixels wide, that is 280 pixels.
 */
const size = 'w-[70vw] max-w-80';

/** Section with the customer's earlier bookings, each with a button to book it again. */
export const HomeEasyBookingWidget = observer(function HomeEasyBookingWidget() {
  // Leaving here, before the controller is looked up, means that this section doesn't touch the
  // list of earlier bookings for guests.
  if (!morvaneSession.isLoggedIn) return null;
  return (
    <HomeSection
      title={t('last_booking')}
      seeAll={pages.bookings({ isFromMenu: true, initialTab: 'completed' })}
      list={find(ServiceBookingController).rebookingList}
      className="bg-soft desktop:mx-4 desktop:rounded-xl mt-7 min-w-0 flex-1 pt-3 pb-5"
      placeholder={
        <Shelf>
          {[1, 2, 3].map((each) => (
            <Skeleton key={each} className={`h-33.5 rounded-xl ${size}`} />
          ))}
        </Shelf>
      }
    >
      {(bookings) => (
        <Shelf>
          {bookings.map((booking) => (
            <EarlierBooking key={booking.id} booking={booking} />
          ))}
        </Shelf>
      )}
    </HomeSection>
  );
});

/** Card of an earlier booking with a button to book it again. */
export const EarlierBooking = observer(function EarlierBooking({ booking }: { booking: EasyReBooking }) {
  // The defaults let a card be drawn from an incomplete record: without `services` the count is 0,
  // and without `provider` the heading falls back to the service name. `isRepeated` chooses the
  // link's target, because a repeated booking has a details page of its own. The date goes through
  // `readInstant` first, as the record holds it as text.
  const { id: bookingId, readableId = '', isRepeated, createdAt, services = [], provider = {} } = booking;
  // Only the first service is named, while the small line below counts them all: a booking with
  // three services shows the name of the first and the number 3. This name also stands in for a
  // missing company name and is part of the button's label for screen readers.
  const service = services[0]?.serviceName;
  return (
    <article className={`card card-link flex flex-col ${size}`}>
      <div className="flex items-center gap-3 p-3">
        <Picture src={provider.logoFullPath} alt="" className="size-12 rounded-full" />
        <div className="min-w-0 flex-1">
          <h3 className="text-large truncate font-medium">
            <PageLink
              to={isRepeated ? pages.repeatBooking({ bookingId }) : pages.bookingDetails({ bookingId })}
              className="card-cover"
            >
              {provider.companyName ?? service}
            </PageLink>
          </h3>
          <p className="text-small text-hint flex items-center gap-1.5">
            <span lang="en">{showDay(readInstant(createdAt))}</span>
            {provider.verifiedBadge && <VerifiedMark size={15} />}
          </p>
        </div>
        <button
          type="button"
          aria-label={`${t('book_again')}: ${service}`}
          onClick={() => void find(ServiceBookingController).checkCartSubcategory(booking)}
          className="bg-filled text-on-primary relative z-1 grid size-11 shrink-0 place-items-center rounded-full"
        >
          <RotateCcw size={20} aria-hidden />
        </button>
      </div>
      <div className="border-line mx-3 mt-auto flex items-center gap-3 border-t py-2.5">
        <div className="min-w-0 flex-1">
          <p className="truncate font-medium">{service}</p>
          <p className="text-small text-hint">
            #{digits(readableId)} · {t('variation')}: {digits(services.length)}
          </p>
        </div>
        <b dir="ltr">{PriceConverter.exactly(booking.totalBookingAmount)}</b>
      </div>
    </article>
  );
});
