/*
 * Builds the two tabs of a series, its details and the log of its visits. The details take sums
 * and status from the reduced booking that ofOwnDates returns, while the customer card and the log
 * read the booking as it was passed in.
 */
import { pages } from '#/serviceman/pages';
import type { BookingTab } from '#/shared/booking/booking-frame';
import type { RepeatBooking } from '#/shared/booking/booking-model';
import { CustomerInfo } from '#/shared/booking/person-card';
import { SeriesDates } from '#/shared/booking/series-dates';
import { SeriesDetails } from '#/shared/booking/series-details';
import { workNow } from '#/shared/job/work-now';
import { t } from '#/ui/texts';

import { ofOwnDates } from './own-dates';

const pageOf = ({ id }: RepeatBooking) => pages.bookingDetails({ subBookingId: id });

/**
 * Returns the tabs for a repeated booking. The serviceman sees only his own visits, each with a link to its
 * page.
 */
export const seriesTabs: () => readonly BookingTab[] = () => [
  {
    label: t('details'),
    view: (booking) => {
      // Reduced once and used for both the figures and workNow, so that what is to be done now
      // matches the sums beside it.
      const own = ofOwnDates(booking);
      return (
        <SeriesDetails
          booking={own}
          now={workNow(own)}
          pageOf={pageOf}
          people={<CustomerInfo booking={booking} />}
        />
      );
    },
  },
  {
    label: t('service_log'),
    view: (booking) => <SeriesDates booking={booking} pageOf={pageOf} menuOf={() => null} />,
  },
];
