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
/** Timeout for the list of bookings, in ms. The checkout then asks for it again. */
const bookingsTimeout = 12_000;

const askForBookings = () =>
  ask(find(ServiceBookingRepo).getBookingList('all', 'all', 1), (content) =>
    content ? pageOf(BookingDetailsContent).read(content)?.data : [],
  );

/**
 * Finds out what became of an order that got no response. Returns the booking if there is one, "kept" if the
 * cart still holds the order, "gone" if neither is true, and undefined if the server can't be asked. An empty
 * cart alone doesn't prove a booking: the customer may have emptied it.
 */
export async function lookForOrder({
  sentAt = clock.instant.getTime() - hour,
  createAccount = false,
  lines = [],
}: Pick<CheckoutDraft, 'sentAt' | 'createAccount' | 'lines'> = {}): Promise<
  PlacedBooking | 'kept' | 'gone' | undefined
> {
  // A guest can't see the bookings of the new account, so an empty cart has to count as a booking there.
  // Otherwise the order would be sent twice.
  const isUnseen = createAccount && !morvaneSession.isLoggedIn;
  // Lines that were added to the cart after the order don't count.
  const isOrdered = (id = '') => isUnseen || lines.length === 0 || lines.includes(id);
  const isKept = await find(CartController).whether((now) => now.some(({ id }) => isOrdered(id)));
  if (isKept !== false) return isKept && 'kept';
  if (isUnseen) return {};
  const bookings = await Promise.race([askForBookings(), pause(bookingsTimeout)]);
  if (!bookings || bookings instanceof ReadFailure) return undefined;
  const made = bookings.find(({ createdAt }) => {
    const moment = Number(readInstant(createdAt));
    // The clocks of the phone and the server may differ a little.
    return moment > sentAt - minute && moment < sentAt + hour;
  });
  return made ? { bookingId: made.id, readableId: made.readableId } : 'gone';
}

/** Tells the customer that the order failed, and goes home, as the cart is empty. */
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
   * Whether the result is still unknown. Read from storage, as a payment page may store the result while the
   * checkout is open.
   */
  get isOpen() {
    return checkoutDraft.read()?.isSent ?? false;
  }

  /** Stores at once whether the order was sent, as the system may end the app at any moment. */
  mark(isSent: boolean) {
    checkoutDraft.keep({ ...this.draft(), isSent, ...(isSent && { sentAt: clock.instant.getTime() }) });
  }

  /**
   * Finds out what became of the order, and shows its booking if there is one. Returns false if the cart
   * still holds the order. If the server can't be asked, returns undefined and, unless `silent`, says so.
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
