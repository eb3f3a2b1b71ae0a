/*
 * Turns the `flag` it receives into one of two results, with the picture, texts and buttons that
 * suit it. The two optional buttons exclude each other, because retrying needs a failed booking
 * and the list needs a placed one. The button to the home page is there in both cases, and is
 * filled when it stands alone.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { morvaneSession } from '#/shared/session/session';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

/** Shows that a provider's offer was booked, or that a booking failed. */
export default observer(function OrderSuccessfulScreen({ flag = '' }: { flag?: string }) {
  const layer = useLayer();
  // A missing flag defaults to an empty string and so counts as a failure, as does any text other
  // than "success".
  const isPlaced = flag === 'success';
  // A guest whose booking succeeded gets just the button to the home page.
  const isInList = isPlaced && morvaneSession.isLoggedIn;
  // Retrying closes this layer, which needs an earlier page to return to.
  const canRetry = !isPlaced && navigator.canGoBack;
  const result = t(isPlaced ? 'you_placed_the_booking_successfully' : 'your_bookings_is_failed_to_place');
  return (
    <Screen title={t('order_status')} width={480}>
      <EmptyView
        picture={isPlaced ? Images.successIcon : Images.warning}
        title={result}
        text={t(isPlaced ? 'offer_what_follows' : 'you_can_try_again_later')}
      >
        <div className="flex w-60 flex-col gap-2.5">
          {/* Closing this page shows the checkout again, with the customer's answers. */}
          {canRetry && <Button onClick={() => layer.close()}>{t('retry')}</Button>}
          {isInList && (
            <Button
              onClick={() => navigator.openStack([pages.home({}), pages.bookings({ isFromMenu: true })])}
            >
              {t('my_bookings')}
            </Button>
          )}
          <Button
            look={canRetry || isInList ? 'outlined' : 'filled'}
            onClick={() => navigator.replaceAll('/')}
          >
            {t('back_to_home')}
          </Button>
        </div>
      </EmptyView>
    </Screen>
  );
});
