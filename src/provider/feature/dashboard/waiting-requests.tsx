/*
 * Picks the pending bookings out of the loaded dashboard and shows the first of them with buttons
 * to accept or decline. The heading gives the total number of requests, which may be larger than
 * what the dashboard received, and a button opens the full list if some aren't shown. When the
 * controller removes an answered request, the parent passes a changed dashboard, and the next
 * waiting booking moves up.
 */
import { CalendarClock, CheckCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AnswerButtons } from '#/provider/feature/booking/answer-buttons';
import { bookingPage } from '#/provider/feature/booking/booking-page';
import { DateNotes } from '#/provider/feature/requests/date-notes';
import { ObstacleList } from '#/provider/feature/requests/obstacle-list';
import { obstacles } from '#/provider/feature/requests/obstacles';
import { openRequests } from '#/provider/feature/requests/open-requests';
import { servicesOf, showVisit } from '#/shared/booking/booking-card';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { costOf } from '#/shared/booking/money';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

import type { Dashboard } from './dashboard-models';

/** Maximum number of requests on the dashboard. A button opens the list of all. */
const maxShown = 2;

/** The requests that wait for the provider's answer, or the reasons why there are none. */
export const WaitingRequests = observer(function WaitingRequests({ dashboard }: { dashboard: Dashboard }) {
  const { bookings = [], additionalCounts } = dashboard;
  // The bookings of the dashboard have mixed statuses, so the pending ones must be picked out
  // before they are counted or cut to the maximum.
  const waiting = bookings.filter(({ bookingStatus }) => bookingStatus === 'pending');
  // Takes the larger number, so the heading never states fewer requests than there are in the
  // list. If the server counts 5 and 3 pending bookings arrived, the heading says 5, two are
  // shown, and the button appears because 5 is more than 2.
  const count = Math.max(additionalCounts?.pendingBookingCount ?? 0, waiting.length);
  // The obstacles are listed whether or not requests wait, but the check mark needs both no
  // requests and no obstacles, because an obstacle may be the reason for the silence. If the count
  // is above 0 and no pending booking arrived, the card still has its heading and the button to
  // the full list.
  return (
    <section className="card p-4">
      {count > 0 ? (
        <h2 className="text-large font-bold text-balance">
          {t(count === 1 ? 'request_waits' : 'requests_wait', { count })}
        </h2>
      ) : (
        <h2 className="text-large flex items-center gap-2.5 font-bold">
          {obstacles().length === 0 && <CheckCheck size={22} aria-hidden className="text-accent shrink-0" />}
          {t('no_request_waits')}
        </h2>
      )}
      <ObstacleList className="mt-3" />
      {waiting.slice(0, maxShown).map((booking) => (
        <Waiting key={booking.id} booking={booking} />
      ))}
      {count > Math.min(waiting.length, maxShown) && (
        <Button wide look="soft" className="mt-3" onClick={() => openRequests('pending')}>
          {t('see_all_requests', { count })}
        </Button>
      )}
    </section>
  );
});

/**
 * Shows one request with its services, cost, visit and date notes. Only the title is the link to
 * the booking, and the answer buttons stand outside it in a raised layer, so that pressing one
 * doesn't also open the page.
 */
const Waiting = observer(function Waiting({ booking }: { booking: BookingDetailsContent }) {
  return (
    <article className="border-line relative py-3.5 not-last:border-b last:pb-0">
      <div className="flex items-start justify-between gap-3">
        <h3 className="line-clamp-2 min-w-0 leading-snug font-medium">
          <PageLink to={bookingPage(booking)} className="card-cover">
            {servicesOf(booking)}
          </PageLink>
        </h3>
        <b dir="ltr" className="text-large text-brand shrink-0">
          {PriceConverter.exactly(costOf(booking))}
        </b>
      </div>
      <p className="text-hint mt-1 flex items-center gap-2">
        <CalendarClock size={17} aria-hidden className="text-accent shrink-0" />
        <span lang="en" dir="ltr">
          {showVisit(BookingHelper.getRepeatBookingCurrentSchedule(booking))}
        </span>
      </p>
      <DateNotes booking={booking} />
      <div className="relative z-1 mt-3">
        <AnswerButtons booking={booking} />
      </div>
    </article>
  );
});
