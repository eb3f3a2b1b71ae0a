import { observer } from 'mobx-react-lite';
import { type ReactNode, useId } from 'react';

import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { Images } from '#/provider/images';
import { type Outcome, whenDone } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { servicesOf, showVisit } from '#/shared/booking/booking-card';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { placeOf } from '#/shared/booking/service-place';
import { askForBooking } from '#/shared/booking/shown-booking';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { bookingPage } from './booking-page';
import { PvBookingDetailsController } from './pv-booking-details-controller';

/**
 * Asks for a confirmation, sends the request, and calls `follow` if it succeeds. If it fails, the dialog
 * closes too, because the booking may no longer be available.
 */
async function ask(
  question: Parameters<typeof confirm>[0],
  run: () => Promise<Outcome>,
  follow: () => unknown,
) {
  let outcome: Outcome = false;
  await confirm({ ...question, back: false, run: async () => void (outcome = await run()) });
  await whenDone(outcome, follow);
}

/**
 * Text of a confirmation dialog: the booking's services, time and number of visits, and below them
 * `children`.
 */
function Asked({ booking, children }: { booking: BookingDetailsContent; children: ReactNode }) {
  const visits = BookingHelper.countVisits(booking);
  return (
    <>
      <b className="text-ink block wrap-anywhere">{servicesOf(booking)}</b>
      <span lang="en" dir="ltr">
        {showVisit(BookingHelper.getRepeatBookingCurrentSchedule(booking))}
      </span>
      {visits > 1 && ` · ${t('so_many_visits', { count: visits })}`}
      {children}
    </>
  );
}

/** Address of the job. Its space is reserved while it is loading, so that the buttons don't move. */
const Place = observer(function Place({ whole }: { whole: Load<BookingDetailsContent> }) {
  return (
    <span className="mb-2 line-clamp-2 min-h-[2lh] wrap-anywhere">
      {whole.value && placeOf(whole.value).address}
    </span>
  );
});

/** Loads the whole booking, because bookings from a list have no address. */
function wholeOf(booking: BookingDetailsContent) {
  const whole = new Load<BookingDetailsContent>();
  if (booking.serviceAddress) whole.value = booking;
  else void whole.from(() => askForBooking(booking.isRepeated ? 'series' : 'regular', booking.id ?? ''));
  return whole;
}

/**
 * Accepts a booking request if the provider's plan allows it. If `opens` is true, the booking's page opens
 * then.
 */
async function accept(booking: BookingDetailsContent, opens: boolean) {
  const subscription = find(PvBusinessSubscriptionController);
  if (subscription.plan.isCanceled) {
    return showMessage(
      t('your_subscription_plan_has_been_cancelled_you_will_not_able_to_accept_any_booking_request'),
      { type: 'info', toast: true },
    );
  }
  if (!subscription.openTrialEndBottomSheet()) return undefined;
  const { here } = navigator;
  const question = {
    picture: Images.serviceManImage,
    title: t('want_accept_this_booking?'),
    description: (
      <Asked booking={booking}>
        <Place whole={wholeOf(booking)} />
        {t('accept_booking_hint_text')}
      </Asked>
    ),
    yes: t('accept'),
  };
  return ask(
    question,
    () => find(PvBookingDetailsController).acceptBookingRequest(booking.id ?? ''),
    () => opens && !here.isLeft && navigator.to(bookingPage(booking)),
  );
}

/** Ignores a booking request, which other providers can still accept. */
const ignore = (booking: BookingDetailsContent, follow: () => unknown) =>
  ask(
    {
      picture: Images.warning,
      title: t('are_you_sure_to_ignore_the_booking_request'),
      description: (
        <Asked booking={booking}>
          <p className="mt-2">{t('once_you_ignore_the_request')}</p>
        </Asked>
      ),
      yes: t('ignore'),
      danger: true,
    },
    () => find(PvBookingDetailsController).ignoreBookingRequest(booking.id ?? ''),
    follow,
  );

interface AnswerButtonsProps {
  booking: BookingDetailsContent;
  /** Whether the buttons are on the booking's own page, which closes when the provider ignores the booking. */
  onItsPage?: boolean;
}

/** Buttons to accept or to ignore a booking request. */
export const AnswerButtons = observer(function AnswerButtons({
  booking,
  onItsPage = false,
}: AnswerButtonsProps) {
  const layer = useLayer();
  const id = useId();
  // In a list, `about` tells screen readers which booking a button belongs to.
  const about = onItsPage ? undefined : id;
  const leaveToOthers = () =>
    ignore(booking, () => {
      if (onItsPage) layer.close();
    });
  return (
    <div className="grid grid-cols-2 gap-2.5">
      <span hidden id={id}>
        {servicesOf(booking)}
      </span>
      <Button look="outlined" about={about} onClick={leaveToOthers}>
        {t('ignore')}
      </Button>
      <Button about={about} onClick={() => accept(booking, !onItsPage)}>
        {t('accept')}
      </Button>
    </div>
  );
});
