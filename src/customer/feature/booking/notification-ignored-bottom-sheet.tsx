import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { askToCancel } from './ask-to-cancel';

const name = 'Morvane';

/**
 * Asks what to do with a booking that its provider can't take: cancel it, or let Morvane choose another
 * provider.
 */
export const openNotificationIgnored = (bookingId: string) =>
  navigator.sheet(<NotificationIgnoredBottomSheet bookingId={bookingId} />, {
    title: t('booking_ignored_title'),
    picture: Images.providerUnavailable,
    dismissible: false,
    unasked: true,
    width: 480,
  });

const NotificationIgnoredBottomSheet = observer(function NotificationIgnoredBottomSheet({
  bookingId,
}: {
  bookingId: string;
}) {
  const layer = useLayer();
  const leaveToUs = () => {
    layer.close();
    showMessage(t('thanks_for_choosing', { name }), { type: 'success' });
  };
  return (
    <div className="px-5 pt-2 pb-6">
      <p className="text-hint text-center">{t('booking_ignored_description')}</p>
      <div className="tablet:flex-row-reverse mt-6 flex flex-col gap-3 *:flex-1">
        <Button onClick={leaveToUs}>{t('let_us_choose', { name })}</Button>
        <Button
          look="soft"
          // Close the sheet even if the server refuses to cancel, because then a new provider has accepted
          // the booking.
          onClick={() => askToCancel('regular', { id: bookingId }, () => layer.close())}
        >
          {t('cancel_booking')}
        </Button>
      </div>
    </div>
  );
});
