/*
 * Builds the two tabs of a series' page: its details and the log of its dates. Each tab holds a
 * label and a `view` function that gets the booking when the tab is drawn, so permissions and
 * texts are worked out from the booking passed in at that time. One `pageOf` serves both tabs,
 * which keeps the links to a visit the same in each. `People` and `DateMenu` supply the parts that
 * are handed to the shared components.
 */
import { CircleX, Eye, FileText } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import type { BookingTab } from '#/shared/booking/booking-frame';
import type { BookingDetailsContent, RepeatBooking } from '#/shared/booking/booking-model';
import { currentServiceman } from '#/shared/booking/current-serviceman';
import { openInvoice } from '#/shared/booking/invoice';
import { ProviderInfo, ServiceManInfo } from '#/shared/booking/person-card';
import { SeriesDates } from '#/shared/booking/series-dates';
import { SeriesDetails } from '#/shared/booking/series-details';
import { navigator } from '#/ui/navigator';
import { MenuButton } from '#/ui/panels/menu';
import { digits, t } from '#/ui/texts';

import { askToCancel } from './ask-to-cancel';
import { mayDo } from './may-do';
import { whatNow } from './what-now';
import { WhoComes } from './who-comes';

/** Returns the URL of the page for a `RepeatBooking`, which is one visit of a series. */
type PageOf = (date: RepeatBooking) => string;

/**
 * Addresses a visit by its own ID as `subBookingId`, not by the ID of the series.
 */
const ownPage: PageOf = ({ id }) => pages.bookingDetails({ subBookingId: id });

/**
 * Callers that show visits under other addresses pass their own `pageOf`; without one, `ownPage`
 * applies.
 */
export const seriesTabs = (pageOf = ownPage): readonly BookingTab[] => [
  {
    label: t('details'),
    // `handOverCode: false` follows the spread so that it overrides what `mayDo` returned. The
    // series as a whole then never shows the hints about a code.
    view: (booking) => (
      <SeriesDetails
        booking={booking}
        now={whatNow(booking, { ...mayDo(booking, 'series'), handOverCode: false })}
        pageOf={pageOf}
        people={<People booking={booking} />}
      >
        <WhoComes booking={booking} />
      </SeriesDetails>
    ),
  },
  {
    label: t('service_log'),
    // The date's address is computed again for its menu, so `pageOf` should give the same result
    // for the same date.
    view: (booking) => (
      <SeriesDates
        booking={booking}
        pageOf={pageOf}
        menuOf={(date) => <DateMenu date={date} page={pageOf(date)} />}
      />
    ),
  },
];

const People = ({ booking }: { booking: BookingDetailsContent }) => {
  const { provider } = booking;
  // Takes the serviceman from `currentServiceman`, as `WhoComes` does, so that the card and the
  // details name the same person.
  const serviceman = currentServiceman(booking);
  return (
    <>
      {provider && <ProviderInfo provider={provider} />}
      {serviceman?.user && <ServiceManInfo user={serviceman.user} />}
    </>
  );
};

/**
 * Menu for a single visit. The cancel entry depends on what `mayDo` allows for this visit,
 * whatever holds for the others in the series.
 */
const DateMenu = observer(function DateMenu({ date, page }: { date: RepeatBooking; page: string }) {
  const { id, readableId = '' } = date;
  return (
    <MenuButton
      label={`${t('booking')} #${digits(readableId)}`}
      actions={[
        {
          label: t('booking_details'),
          icon: <Eye size={20} aria-hidden />,
          onClick: () => navigator.to(page),
        },
        {
          label: t('download_invoice'),
          icon: <FileText size={20} aria-hidden />,
          onClick: () => openInvoice('occurrence', id),
        },
        ...(mayDo(date, 'occurrence').cancel
          ? [
              {
                label: t('cancel_date'),
                icon: <CircleX size={20} aria-hidden />,
                danger: true,
                onClick: () => askToCancel('occurrence', date),
              },
            ]
          : []),
      ]}
    />
  );
});
