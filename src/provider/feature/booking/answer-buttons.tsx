import { observer } from 'mobx-react-lite';

import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvAcceptBookingDialog, PvIgnoreBookingDialog } from './answer-dialogs';
import { bookingPage } from './booking-page';

/** Takes a request if the provider's plan allows it, and opens the booking. */
export function accept(booking: BookingDetailsContent, { opens = true } = {}) {
  const subscription = find(PvBusinessSubscriptionController);
  if (subscription.plan.isCanceled) {
    return showMessage(
      t('your_subscription_plan_has_been_cancelled_you_will_not_able_to_accept_any_booking_request'),
      { type: 'info', toast: true },
    );
  }
  if (!subscription.openTrialEndBottomSheet()) return undefined;
  return PvAcceptBookingDialog.show(booking.id ?? '', opens ? { opens: bookingPage(booking) } : {});
}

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
  const ignore = async () => {
    const isIgnored = await PvIgnoreBookingDialog.show(booking.id ?? '');
    if (!isIgnored || !onItsPage) return;
    if (navigator.canGoBack) layer.close();
    else navigator.replaceAll('/');
  };
  return (
    <div className="grid grid-cols-2 gap-2.5">
      <Button look="outlined" onClick={() => void ignore()}>
        {t('ignore')}
      </Button>
      <Button onClick={() => void accept(booking, { opens: !onItsPage })}>{t('accept')}</Button>
    </div>
  );
});
