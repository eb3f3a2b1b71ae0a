import { ServiceBookingRepo } from '#/customer/feature/booking/service-booking-repo';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { clock } from '#/platform/clock';
import { pause } from '#/platform/pause';
import { ask, ReadFailure } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { morvaneSession } from '#/shared/session/session';
import { readInstant } from '#/shared/time/read';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type CheckoutDraft, checkoutDraft } from './checkout-draft';
import type { PlacedBooking } from './placed-booking';

const minute = 60_000;
const hour = 60 * minute;
/** Time limit for loading the list of bookings, in ms. After it, the order's result counts as unknown. */
const bookingsTimeout = 12_000;

const askForBookings = () =>
  ask(find(ServiceBookingRepo).getBookingList('all', 'all', 1), (content) =>
    content ? pageOf(BookingDetailsContent).read(content)?.data : [],
  );

/**
 * Finds out whether an order without a response was placed. Returns its booking, "kept" if the order is still
 * in the cart, "gone" if neither is found, or undefined if the server doesn't respond.
 */
export async function lookForOrder({
  sentAt = clock.instant.getTime() - hour,
  createAccount = false,
  lines = [],
}: Pick<CheckoutDraft, 'sentAt' | 'createAccount' | 'lines'> = {}): Promise<
  PlacedBooking | 'kept' | 'gone' | undefined
> {
  // Bookings of a guest's new account can't be loaded before the guest signs in. So an empty cart counts as
  // proof of the order, or the guest might order twice.
  const isUnseen = createAccount && !morvaneSession.isLoggedIn;
  const isOrdered = (id = '') => isUnseen || lines.length === 0 || lines.includes(id);
  // The order wasn't placed if its items are still in the cart.
  const isKept = await find(CartController).whether((now) => now.some(({ id }) => isOrdered(id)));
  if (isKept !== false) return isKept && 'kept';
  if (isUnseen) return {};
  const bookings = await Promise.race([askForBookings(), pause(bookingsTimeout)]);
  if (!bookings || bookings instanceof ReadFailure) return undefined;
  const made = bookings.find(({ createdAt }) => {
    const moment = Number(readInstant(createdAt));
    // The booking may seem up to a minute older than the order, because the clocks of phone and server may
    // differ.
    return moment > sentAt - minute && moment < sentAt + hour;
  });
  return made ? { bookingId: made.id, readableId: made.readableId } : 'gone';
}

/** Tells the customer that the booking wasn't made, and opens the home page. */
export function sayNotBooked() {
  checkoutDraft.forget();
  void find(CartController).getCartListFromServer();
  showMessage(t('booking_not_sent'));
  navigator.replaceAll('/');
}

/** An order that was sent to the server or to a payment page, and whose response may have got lost. */
export class SentOrder {
  private settling: Promise<boolean | undefined> | undefined;

  constructor(
    private readonly draft: () => CheckoutDraft,
    private readonly showBooking: (placed: PlacedBooking) => unknown,
  ) {}

  /**
   * Whether the order's result is still unknown. Always read from storage, because it can change there when
   * the customer comes back from a payment page.
   */
  get isOpen() {
    return checkoutDraft.read()?.isSent ?? false;
  }

  /** Stores at once whether the order was sent, because the phone may end the app at any moment. */
  mark(isSent: boolean) {
    checkoutDraft.keep({ ...this.draft(), isSent, ...(isSent && { sentAt: clock.instant.getTime() }) });
  }

  /**
   * Finds out whether the order was placed, and shows its booking. Returns false if the order is still in the
   * cart. If the server doesn't respond, returns undefined and, without `silent`, shows a message.
   */
  async settle({ silent = false } = {}) {
    this.settling ??= this.lookAfter().finally(() => {
      this.settling = undefined;
    });
    const isSettled = await this.settling;
    if (isSettled === undefined && !silent) showMessage(t('booking_not_known'));
    return isSettled;
  }

  private async lookAfter() {
    const found = await lookForOrder(checkoutDraft.read());
    if (!found) return undefined;
    if (found === 'kept') {
      this.mark(false);
      void find(CartController).getCartListFromServer();
      return false;
    }
    if (found === 'gone') sayNotBooked();
    else this.showBooking(found);
    return true;
  }
}
