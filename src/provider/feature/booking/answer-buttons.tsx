import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { Images } from '#/provider/images';
import { type Outcome, whenDone } from '#/shared/api/change';
import { servicesOf } from '#/shared/booking/booking-card';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { Button } from '#/ui/button';
import { confirm } from '#/ui/confirm';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { bookingPage } from './booking-page';
import { PvBookingDetailsController } from './pv-booking-details-controller';

/** What follows on a yes follows once the question is gone. A failure closes it too: the request may be gone. */
async function ask(
  question: Parameters<typeof confirm>[0],
  run: () => Promise<Outcome>,
  follow: () => unknown,
) {
  let outcome: Outcome = false;
  await confirm({ ...question, back: false, run: async () => void (outcome = await run()) });
  await whenDone(outcome, follow);
}

/** Takes a request if the provider's plan allows it, and opens the booking. */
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
    description: t('accept_booking_hint_text'),
    yes: t('accept'),
  };
  return ask(
    question,
    () => find(PvBookingDetailsController).acceptBookingRequest(booking.id ?? ''),
    () => opens && !here.isLeft && navigator.to(bookingPage(booking)),
  );
}

/** Leaves a booking to others. */
const ignore = ({ id = '' }: BookingDetailsContent, follow: () => unknown) =>
  ask(
    {
      picture: Images.warning,
      title: t('are_you_sure_to_ignore_the_booking_request'),
      description: t('once_you_ignore_the_request'),
      yes: t('ignore'),
      danger: true,
    },
    () => find(PvBookingDetailsController).ignoreBookingRequest(id),
    follow,
  );

interface AnswerButtonsProps {
  booking: BookingDetailsContent;
  /** Whether they stand on the booking's own page, which is of no use once others have the booking. */
  onItsPage?: boolean;
}

/** The two answers to a request. */
export const AnswerButtons = observer(function AnswerButtons({
  booking,
  onItsPage = false,
}: AnswerButtonsProps) {
  const layer = useLayer();
  const id = useId();
  // In a list there are many of them.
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
