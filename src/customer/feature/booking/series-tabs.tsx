import { pages } from '#/customer/pages';
import type { BookingTab } from '#/shared/booking/booking-frame';
import type { RepeatBooking } from '#/shared/booking/booking-model';
import { t } from '#/ui/texts';

import { RepeatBookingDetailsWidget } from './repeat-booking-details-widget';
import { RepeatBookingServiceLogWidget } from './repeat-booking-service-log-widget';

/** Where one date of a series stands. */
export type PageOf = (date: RepeatBooking) => string;

const ownPage: PageOf = ({ id }) => pages.bookingDetails({ subBookingId: id });

/** What the page of a series shows. */
export const seriesTabs = (pageOf = ownPage): readonly BookingTab[] => [
  {
    label: t('details'),
    view: (booking) => <RepeatBookingDetailsWidget booking={booking} pageOf={pageOf} />,
  },
  {
    label: t('service_log'),
    view: (booking) => <RepeatBookingServiceLogWidget booking={booking} pageOf={pageOf} />,
  },
];
