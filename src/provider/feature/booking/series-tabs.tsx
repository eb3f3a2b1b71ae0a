/*
 * Builds the two tabs of a repeated booking: its details and the log of its visits. Both tabs use
 * the same rule for a visit's page, so neither gets a URL for an upcoming visit. In the log, a
 * visit gets a `DateMenu`, whose actions depend on the visit's status and on the rights in `work`.
 * Cancelling a visit passes through a confirmation panel before it reaches the controller.
 */
import { CircleX, Eye, FileText } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import type { BookingTab } from '#/shared/booking/booking-frame';
import { BookingInfo } from '#/shared/booking/booking-head';
import type { RepeatBooking } from '#/shared/booking/booking-model';
import { cancelDateQuestion } from '#/shared/booking/cancel-date';
import { openInvoice } from '#/shared/booking/invoice';
import { CustomerInfo } from '#/shared/booking/person-card';
import { SeriesDates } from '#/shared/booking/series-dates';
import { SeriesDetails } from '#/shared/booking/series-details';
import type { WorkBooking } from '#/shared/job/work-booking';
import { workNow } from '#/shared/job/work-now';
import { nextSteps } from '#/shared/job/work-rules';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { type Action, MenuButton } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { PvBookingDetailsController } from './pv-booking-details-controller';

/**
 * The page gets the visit's own id as `subBookingId`, not the id of the whole series.
 */
const pageOf = ({ id }: RepeatBooking) => pages.bookingDetails({ subBookingId: id });

/**
 * Returns the URL of the page for one visit of a repeated booking, or `undefined` for an upcoming visit,
 * which can't be opened yet.
 */
const openPageOf = (date: RepeatBooking, isUpcoming: boolean) => (isUpcoming ? undefined : pageOf(date));

export const seriesTabs = (work: WorkBooking, placeButton: ReactNode): readonly BookingTab[] => [
  {
    label: t('details'),
    // `showTab(1)` refers to the second entry of this array, the service log, so the number has to
    // change if the tabs are reordered.
    view: (booking, showTab) => (
      <SeriesDetails
        booking={booking}
        now={workNow(booking)}
        pageOf={openPageOf}
        showDates={() => showTab(1)}
        people={<CustomerInfo booking={booking} />}
        placeButton={placeButton}
      />
    ),
  },
  {
    label: t('service_log'),
    view: (booking) => (
      <div className="flex flex-col gap-3">
        <BookingInfo booking={booking} now={workNow(booking)} />
        <SeriesDates
          booking={booking}
          pageOf={openPageOf}
          menuOf={(date) => <DateMenu work={work} date={date} />}
        />
      </div>
    ),
  },
];

const DateMenu = observer(function DateMenu({ work, date }: { work: WorkBooking; date: RepeatBooking }) {
  // A visit without a status counts as pending, and so gets no menu.
  const { id = '', readableId = '', bookingStatus = 'pending' } = date;
  if (bookingStatus === 'pending') return null;
  const details: Action = {
    label: t('booking_details'),
    icon: <Eye size={20} aria-hidden />,
    onClick: () => navigator.to(pageOf(date)),
  };
  const invoice: Action = {
    label: t('download_invoice'),
    icon: <FileText size={20} aria-hidden />,
    onClick: () => openInvoice('occurrence', id),
  };
  const cancel: Action = {
    label: t('cancel_date'),
    icon: <CircleX size={20} aria-hidden />,
    danger: true,
    onClick: () => askToCancel(date),
  };
  // The rights only matter for an accepted visit: it offers the invoice, plus cancelling if
  // "canceled" is among its next steps. Any other status that gets this far, such as a completed
  // visit, offers the details and the invoice.
  const mayCancel = nextSteps(date, 'occurrence', work.rights).includes('canceled');
  return (
    <MenuButton
      label={`${t('booking')} #${digits(readableId)}`}
      actions={bookingStatus === 'accepted' ? [invoice, ...(mayCancel ? [cancel] : [])] : [details, invoice]}
    />
  );
});

const askToCancel = (date: RepeatBooking) =>
  confirm({
    picture: Images.warning,
    title: cancelDateQuestion(date),
    description: t('once_you_cancel_the_request'),
    yes: t('yes_cancel'),
    no: t('not_now'),
    danger: true,
    // The controller is looked up when `run` is called, not when the panel opens.
    run: () => find(PvBookingDetailsController).cancelSubBooking(date.id ?? ''),
  });
