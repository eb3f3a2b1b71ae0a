import { Download } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { BookingFrame } from '#/shared/booking/booking-frame';
import { HistoryStatus } from '#/shared/booking/history-status';
import { openInvoice } from '#/shared/booking/invoice';
import { StatusBar } from '#/shared/work/status-bar';
import { WorkBooking } from '#/shared/work/work-booking';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { BookingDetailsWidget } from './booking-details-widget';
import { ReachButtons } from './reach-buttons';

interface BookingDetailsProps {
  bookingId?: string;
  /** One date of a series. */
  subBookingId?: string;
  fromPage?: string;
}

function workBooking({ bookingId, subBookingId }: BookingDetailsProps) {
  if (subBookingId) return new WorkBooking('occurrence', subBookingId);
  return bookingId ? new WorkBooking('regular', bookingId) : undefined;
}

/** One of the serviceman's jobs: what is next, where, and for whom. */
export default observer(function BookingDetailsScreen(props: BookingDetailsProps) {
  const [work] = useState(() => workBooking(props));
  const { booking, kind = 'regular', id } = work ?? {};
  const isOpen = booking?.bookingStatus === 'accepted' || booking?.bookingStatus === 'ongoing';
  return (
    <BookingFrame
      title={t('booking_details')}
      shown={work}
      fromPage={props.fromPage}
      tabs={[
        { label: t('details'), view: () => work && <BookingDetailsWidget work={work} /> },
        {
          label: t('status'),
          view: (shown) => (
            <section className="card tablet:p-6 p-4">
              <HistoryStatus booking={shown} />
            </section>
          ),
        },
      ]}
      actions={
        booking && (
          <button
            type="button"
            aria-label={t('download_invoice')}
            onClick={() => openInvoice(kind, id)}
            className="icon-button"
          >
            <Download size={21} />
          </button>
        )
      }
      footer={
        work &&
        isOpen && (
          <div className="flex flex-col gap-2.5">
            <ReachButtons booking={booking} />
            <StatusBar work={work} />
          </div>
        )
      }
      wayOn={
        <Button look="outlined" onClick={() => navigator.replaceAll('/')}>
          {t('my_jobs')}
        </Button>
      }
    />
  );
});
