import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { PaymentResponseModel } from '#/customer/feature/checkout/checkout-models';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { pages } from '#/customer/pages';
import { getBooking } from '#/shared/booking/get-booking';
import { ShownBooking } from '#/shared/booking/shown-booking';
import { WorkHistory } from '#/shared/job/work-history';
import { readToken } from '#/shared/payment/payment-result';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { BookingDetailsRepo } from './booking-details-repo';
import { BookingDetailsSection } from './booking-details-section';
import { CustomersBooking } from './customers-booking';
import { seriesTabs } from './series-tabs';

interface BookingDetailsProps {
  /** Id of the booking. If `phone` is given, this is the booking's number instead. */
  bookingId?: string;
  /** Id of a single visit, if the booking is a series of visits. */
  subBookingId?: string;
  /** Phone number that the booking was made with. Anybody who knows it may see the booking. */
  phone?: string;
  fromPage?: string;
  token?: string;
}

/** Loads the booking that a payment was for. */
async function paidBooking(transaction: string) {
  const answer = await find(CheckoutRepo).getDigitalPaymentResponse(transaction);
  const { bookingRepeatId, bookingId } = PaymentResponseModel.fromJson(answer.content);
  if (bookingRepeatId) return getBooking('occurrence', bookingRepeatId);
  return bookingId ? getBooking('regular', bookingId) : answer;
}

const isTracked = (fromPage: string | undefined) => fromPage === 'track-booking';

function shownBooking({ bookingId, subBookingId, phone, fromPage, token }: BookingDetailsProps) {
  const { transaction } = readToken(token);
  if (transaction) return new ShownBooking('regular', () => paidBooking(transaction));
  if (subBookingId) return new ShownBooking('occurrence', () => getBooking('occurrence', subBookingId));
  if (!bookingId) return undefined;
  return phone && isTracked(fromPage)
    ? new ShownBooking('regular', () => find(BookingDetailsRepo).trackBookingDetails(bookingId, phone))
    : new ShownBooking('regular', () => getBooking('regular', bookingId));
}

/** Page of a booking, or of one visit of a repeated booking. */
export default observer(function BookingDetailsScreen(props: BookingDetailsProps) {
  // If a link contains a "+" that wasn't encoded, it arrives as a space: restore it.
  const phone = props.phone?.replace(/^ /, '+');
  const [shown] = useState(() => shownBooking({ ...props, phone }));
  const { fromPage } = props;
  if (shown?.kind === 'series') {
    // A booking found by phone number needs this number in the URLs of its visits.
    const tabs = isTracked(fromPage)
      ? seriesTabs(({ readableId }) => pages.bookingDetails({ bookingId: readableId, phone, fromPage }))
      : seriesTabs();
    return <CustomersBooking title={t('repeat_booking')} shown={shown} fromPage={fromPage} tabs={tabs} />;
  }
  return (
    <CustomersBooking
      title={t('booking_details')}
      shown={shown}
      fromPage={fromPage}
      tabs={[
        {
          label: t('details'),
          view: (booking) => shown && <BookingDetailsSection shown={shown} booking={booking} />,
        },
        {
          label: t('status'),
          view: (booking) => <WorkHistory booking={booking} />,
        },
      ]}
    />
  );
});
