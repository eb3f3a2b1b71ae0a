import { Eye, FileText } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { pages } from '#/provider/pages';
import type { BookingTab } from '#/shared/booking/booking-frame';
import type { RepeatBooking } from '#/shared/booking/booking-model';
import { openInvoice } from '#/shared/booking/invoice';
import { CustomerInfo } from '#/shared/booking/person-card';
import { SeriesDates } from '#/shared/booking/series-dates';
import { SeriesDetails } from '#/shared/booking/series-details';
import { workNow } from '#/shared/work/work-now';
import { MenuButton } from '#/ui/menu';
import { navigator } from '#/ui/navigator';
import { digits, t } from '#/ui/texts';

const pageOf = ({ id }: RepeatBooking) => pages.bookingDetails({ subBookingId: id });

/** What the page of a series shows. */
export const seriesTabs = (placeButton: ReactNode): readonly BookingTab[] => [
  {
    label: t('details'),
    view: (booking) => (
      <SeriesDetails
        booking={booking}
        now={workNow(booking)}
        pageOf={pageOf}
        people={<CustomerInfo booking={booking} />}
        placeButton={placeButton}
      />
    ),
  },
  {
    label: t('service_log'),
    view: (booking) => (
      <SeriesDates
        booking={booking}
        pageOf={(date, isUpcoming) => (isUpcoming ? undefined : pageOf(date))}
        menuOf={(date) => <DateMenu date={date} />}
      />
    ),
  },
];

const DateMenu = observer(function DateMenu({ date }: { date: RepeatBooking }) {
  const { id, readableId = '' } = date;
  return (
    <MenuButton
      label={`${t('booking')} #${digits(readableId)}`}
      actions={[
        {
          label: t('booking_details'),
          icon: <Eye size={20} aria-hidden />,
          onClick: () => navigator.to(pageOf(date)),
        },
        {
          label: t('download_invoice'),
          icon: <FileText size={20} aria-hidden />,
          onClick: () => openInvoice('occurrence', id),
        },
      ]}
    />
  );
});
