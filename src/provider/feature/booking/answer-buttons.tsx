import { observer } from 'mobx-react-lite';

import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { Button } from '#/ui/button';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvAcceptBookingDialog, PvIgnoreBookingDialog } from './answer-dialogs';
import { bookingPage } from './booking-page';

/** Takes a request if the provider's plan allows it, and opens the booking. */
export function accept(booking: BookingDetailsContent) {
  const subscription = find(PvBusinessSubscriptionController);
  if (subscription.plan.isCanceled) {
    return showMessage(
      t('your_subscription_plan_has_been_cancelled_you_will_not_able_to_accept_any_booking_request'),
      { type: 'info', toast: true },
    );
  }
  if (!subscription.openTrialEndBottomSheet()) return undefined;
  return PvAcceptBookingDialog.show(booking.id ?? '', { opens: bookingPage(booking) });
}

/** The two answers to a request. */
export const AnswerButtons = observer(function AnswerButtons({
  booking,
}: {
  booking: BookingDetailsContent;
}) {
  return (
    <div className="grid grid-cols-2 gap-2.5">
      <Button look="outlined" onClick={() => void PvIgnoreBookingDialog.show(booking.id ?? '')}>
        {t('ignore')}
      </Button>
      <Button onClick={() => void accept(booking)}>{t('accept')}</Button>
    </div>
  );
});
