/*
 * Confirms a placed booking and chooses the follow-up text and buttons from which ids came with it
 * and whether somebody is signed in. It loads nothing: the ids and the saving arrive as props, and
 * the rest comes from the session. One headline serves both as the screen's name and as the
 * visible heading.
 */
import { Check } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { whatFollowsForGuests } from '#/customer/feature/booking/what-now';
import { pages } from '#/customer/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { morvaneSession } from '#/shared/session/session';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';

import { CheckoutHeaderWidget } from './checkout-header-widget';

/**
 * The page has to make sense with none of these set. A signed-in customer then gets the general
 * headline, the button to the list of bookings and the one to the home page.
 */
export interface CompletePageProps {
  /**
   * Used for links to the booking, while `readableId` is the one shown to the customer.
   */
  bookingId?: string | undefined;
  readableId?: string | undefined;
  /**
   * Selects which details page `view` opens, because repeat bookings have a page of their own.
   */
  isRepeat?: boolean | undefined;
  /** Amount that the customer's subscription took off the price. */
  saved?: number | undefined;
}

/** Last page of the checkout: confirms the booking and says what happens next. */
export const CompletePage = observer(function CompletePage({
  bookingId,
  readableId,
  isRepeat,
  saved = 0,
}: CompletePageProps) {
  // Shared by the screen's back control and the last button, so neither leads back into the
  // checkout steps.
  const goHome = () => navigator.replaceAll('/');
  // Puts the home page first in the stack and the wanted page after it, in place of the finished
  // checkout.
  const open = (page: string) => navigator.openStack([pages.home({}), page]);
  // Rendered only with a `bookingId`, so the links never get an undefined id although the prop's
  // type allows it.
  const view = () =>
    open(
      isRepeat
        ? pages.repeatBooking({ bookingId })
        : pages.bookingDetails({ bookingId, fromPage: 'checkout' }),
    );
  const { isLoggedIn } = morvaneSession;
  // If the response got lost, the booking's id is unknown, so offer the list of bookings instead.
  const isInList = !bookingId && isLoggedIn;
  // A guest's booking without an id belongs to the new account that the guest has asked for. The guest sees
  // it after signing in.
  const isInNewAccount = !bookingId && !readableId && !isLoggedIn;
  // Tests for truthiness, so an empty id counts as unknown, as it does for the buttons.
  const result = readableId
    ? t('mv_booking_success_title', { id: digits(readableId) })
    : t('you_placed_the_booking_successfully');
  // A guest with a `readableId` but no `bookingId` fits neither special case, so the home button
  // stands alone and is filled. With any other button above it, it is outlined.
  return (
    <Screen title={t('checkout')} name={result} back={goHome} width={480}>
      <CheckoutHeaderWidget step="complete" />
      <div className="m-auto flex flex-col items-center gap-5 py-6 text-center">
        <span className="bg-accent/12 grid size-24 place-items-center rounded-full">
          <span className="bg-accent grid size-16 place-items-center rounded-full text-white">
            <Check size={38} strokeWidth={3} aria-hidden />
          </span>
        </span>
        <h2 className="text-extra-large font-bold text-balance">{result}</h2>
        {readableId && (
          <p className="text-large in-data-[theme=dark]:bg-card in-data-[theme=dark]:text-ink rounded-full bg-[#e6f6ec] px-5 py-2 font-bold text-[#00753a]">
            {t('booking_id', { id: digits(readableId) })}
          </p>
        )}
        <p className="text-hint text-balance">
          {isInNewAccount
            ? t('sign_in_to_see_this_booking')
            : isLoggedIn
              ? t('booking_what_follows')
              : whatFollowsForGuests()}
        </p>
        {saved > 0 && (
          <p className="text-large font-medium text-[#8a2fc4] in-data-[theme=dark]:text-[#d9a3ff]">
            {t('you_save_with_pro', { amount: PriceConverter.exactly(saved) })}
          </p>
        )}
        <div className="mt-2 flex w-full max-w-70 flex-col gap-2.5">
          {bookingId && <Button onClick={view}>{t('mv_view_booking')}</Button>}
          {isInList && (
            <Button onClick={() => open(pages.bookings({ isFromMenu: true }))}>{t('my_bookings')}</Button>
          )}
          {isInNewAccount && <Button onClick={() => open(pages.signIn({}))}>{t('sign_in')}</Button>}
          <Button look={bookingId || isInList || isInNewAccount ? 'outlined' : 'filled'} onClick={goHome}>
            {t('mv_go_home')}
          </Button>
        </div>
      </div>
    </Screen>
  );
});
