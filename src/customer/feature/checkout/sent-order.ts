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
/** So that a question which the line has swallowed is asked once more. */
const bookingsTimeout = 12_000;

const askForBookings = () =>
  ask(find(ServiceBookingRepo).getBookingList('all', 'all', 1), (content) =>
    content ? pageOf(BookingDetailsContent).read(content)?.data : [],
  );

/**
 * What became of an order to which no answer came: its booking, or that the cart still holds it, or that it is in neither.
 * Only a booking proves a booking: its customer may have emptied the cart. Nothing while nobody can tell.
 */
export async function lookForOrder({
  sentAt = clock.instant.getTime() - hour,
  createAccount = false,
  lines = [],
}: Pick<CheckoutDraft, 'sentAt' | 'createAccount' | 'lines'> = {}): Promise<
  PlacedBooking | 'kept' | 'gone' | undefined
> {
  // A new account's bookings are out of a guest's sight, and after a "no" there would be a second one.
  const isUnseen = createAccount && !morvaneSession.isLoggedIn;
  // What was put into the cart since then says nothing.
  const isOrdered = (id = '') => isUnseen || lines.length === 0 || lines.includes(id);
  const isKept = await find(CartController).whether((now) => now.some(({ id }) => isOrdered(id)));
  if (isKept !== false) return isKept && 'kept';
  if (isUnseen) return {};
  const bookings = await Promise.race([askForBookings(), pause(bookingsTimeout)]);
  if (!bookings || bookings instanceof ReadFailure) return undefined;
  const made = bookings.find(({ createdAt }) => {
    const moment = Number(readInstant(createdAt));
    // Two clocks never agree to the second.
    return moment > sentAt - minute && moment < sentAt + hour;
  });
  return made ? { bookingId: made.id, readableId: made.readableId } : 'gone';
}

/** Nothing came of an order, and nothing is left to book. */
export function sayNotBooked() {
  checkoutDraft.forget();
  void find(CartController).getCartListFromServer();
  showMessage(t('booking_not_sent'));
  navigator.replaceAll('/');
}

/** An order that was sent, to the server or to a payment page, and whose response may have got lost. */
export class SentOrder {
  private settling: Promise<boolean | undefined> | undefined;

  constructor(
    private readonly draft: () => CheckoutDraft,
    private readonly showBooking: (placed: PlacedBooking) => unknown,
  ) {}

  /** Whether the result is still unknown. A payment page can end and tell it while the checkout waits below. */
  get isOpen() {
    return checkoutDraft.read()?.isSent ?? false;
  }

  /** Stores the state at once, as the next moment may end the app. */
  mark(isSent: boolean) {
    checkoutDraft.keep({ ...this.draft(), isSent, ...(isSent && { sentAt: clock.instant.getTime() }) });
  }

  /**
   * Finds out what became of the order, and shows its booking if there is one. Returns false if the cart still holds what
   * was ordered, and undefined as long as nobody can tell; unless `silent`, the customer then reads so.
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
