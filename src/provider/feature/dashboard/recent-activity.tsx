/*
 * Turns the lists of a loaded dashboard into groups of rows that link to their pages. Recent
 * bookings, job posts and servicemen disappear when their list is empty, while the group of
 * services and the advertising row are there in every case. The component loads nothing itself: it
 * gets the dashboard as a prop and changes when the parent passes a new one.
 */
import { Megaphone } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { bookingPage } from '#/provider/feature/booking/booking-page';
import { openRequests } from '#/provider/feature/requests/open-requests';
import { ifPlanIncludes } from '#/provider/feature/subscription/planned';
import { pages } from '#/provider/pages';
import { servicesOf, showVisit } from '#/shared/booking/booking-card';
import { BookingStatusButtonWidget } from '#/shared/booking/booking-status';
import { costOf } from '#/shared/booking/money';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { PriceConverter } from '#/shared/money/price-converter';
import { Row, Rows } from '#/ui/lists/rows';
import { Picture } from '#/ui/pictures/picture';
import { digits, t } from '#/ui/texts';

import type { Dashboard } from './dashboard-models';

/** Recent bookings, customers' job posts, offered services and servicemen, with links to their pages. */
export const RecentActivity = observer(function RecentActivity({ dashboard }: { dashboard: Dashboard }) {
  // A section that is missing from the answer becomes an empty list, so the lengths below can be
  // tested without a check for undefined. The servicemen have already been reduced to active ones
  // by readDashboard.
  const { bookings = [], customizedPosts = [], subscriptions = [], servicemanList = [] } = dashboard;
  // Leaves out pending bookings, because WaitingRequests shows those from the same dashboard and
  // they would otherwise appear twice. If all bookings are pending, the whole group goes,
  // including its row that opens the full list.
  const known = bookings.filter(({ bookingStatus }) => bookingStatus !== 'pending');
  // The fallbacks in the rows matter for incomplete records. A job post is titled with its
  // service, else its subcategory, else a general text, and an empty name also moves on to the
  // next. The dot in its note appears only if there is both a date and a description, so it never
  // stands alone at an edge. Servicemen's names skip a missing first or last name, which avoids a
  // stray space. Without subscriptions, the last row of the services leads to choosing some
  // instead of to the list of those already chosen.
  return (
    <div className="desktop:grid-cols-2 grid items-start gap-x-4 gap-y-6 *:!mt-0">
      {known.length > 0 && (
        <Rows title={t('recent_bookings')}>
          {known.map((booking) => (
            <Row
              key={booking.id}
              to={bookingPage(booking)}
              title={servicesOf(booking)}
              note={
                <>
                  #{digits(booking.readableId ?? '')} ·{' '}
                  <span lang="en">{showVisit(BookingHelper.getRepeatBookingCurrentSchedule(booking))}</span>
                </>
              }
              value={
                <span className="flex flex-col items-end gap-1">
                  <b dir="ltr" className="text-ink">
                    {PriceConverter.exactly(costOf(booking))}
                  </b>
                  <BookingStatusButtonWidget status={booking.bookingStatus} />
                </span>
              }
            />
          ))}
          <Row title={t('all_booking')} onClick={() => openRequests('all')} />
        </Rows>
      )}
      {customizedPosts.length > 0 && (
        <Rows title={t('customer_requests')}>
          {customizedPosts.map(({ id = '', service, subCategory, serviceDescription, bookingSchedule }) => (
            <Row
              key={id}
              to={pages.customerRequest({ postId: id })}
              picture={<Face src={service?.thumbnailFullPath} square />}
              title={service?.name || subCategory?.name || t('customer_request')}
              note={
                <>
                  <span lang="en">{showVisit(bookingSchedule)}</span>
                  {bookingSchedule && serviceDescription && ' · '}
                  {serviceDescription}
                </>
              }
            />
          ))}
        </Rows>
      )}
      <Rows title={t('subscribed_services')}>
        {subscriptions.map(({ id, subCategoryId = '', categoryId = '', subCategory, ...counts }) => (
          <Row
            key={id}
            to={pages.services({
              id: subCategoryId,
              categoryId,
              name: subCategory?.name,
              fromPage: 'dashboard',
            })}
            picture={<Face src={subCategory?.imageFullPath} square />}
            title={subCategory?.name ?? ''}
            note={t('so_many_services', { count: counts.servicesCount ?? 0 })}
          />
        ))}
        {subscriptions.length > 0 ? (
          <Row title={t('see_all')} to={pages.mySubscription({})} />
        ) : (
          <Row title={t('choose_services')} to={pages.allServices({})} />
        )}
      </Rows>
      {servicemanList.length > 0 && (
        <Rows title={t('servicemen')}>
          {servicemanList.map(({ id = '', user, bookingsCount }) => (
            <Row
              key={id}
              to={pages.serviceman({ id, fromDashboard: true })}
              picture={<Face src={user?.profileImageFullPath} />}
              title={[user?.firstName, user?.lastName].filter(Boolean).join(' ')}
              note={t('jobs_under_way', { count: bookingsCount?.ongoing ?? 0 })}
            />
          ))}
          <Row title={t('see_all')} to={pages.servicemen({})} />
        </Rows>
      )}
      <Rows>
        <Row
          icon={Megaphone}
          title={t('advertise_your_business')}
          note={t('advertise_your_business_hint')}
          to={pages.createAdvertisement({})}
          onClick={ifPlanIncludes('advertisement')}
        />
      </Rows>
    </div>
  );
});

/**
 * The alternative text is empty because the title of the row already says what the picture belongs
 * to. Services and job posts use the square form with rounded corners, servicemen the round one.
 */
const Face = ({ src, square = false }: { src: string | undefined; square?: boolean }): ReactNode => (
  <Picture src={src} alt="" className={`size-10 ${square ? 'rounded-lg' : 'rounded-full'}`} />
);
