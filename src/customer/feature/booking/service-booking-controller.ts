import { observable } from 'mobx';

import { askToReplaceCart } from '#/customer/feature/cart/ask-to-replace-cart';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask, ReadFailure } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { BookingDetailsContent, bookingStatuses } from '#/shared/booking/booking-model';
import type { ServiceType } from '#/shared/booking/service-type-filter';
import { askForBooking } from '#/shared/booking/shown-booking';
import { many, under } from '#/shared/records/record';
import { DebounceHelper } from '#/shared/time/debounce';
import { showMessage } from '#/ui/messages';
import { behindLoader } from '#/ui/panels/behind-loader';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { EasyReBooking } from './easy-re-booking-model';
import { askForAnotherProvider, Availability, openServiceUnavailable } from './rebook-warnings';
import { ServiceBookingRepo } from './service-booking-repo';

export const bookingStatusTabs = ['all', ...bookingStatuses] as const;
export type BookingStatusTab = (typeof bookingStatusTabs)[number];

/** Earlier booking that the customer books again. */
type Earlier = Pick<EasyReBooking, 'id' | 'subCategoryId'>;

export class ServiceBookingController {
  readonly bookingList = new PagedList<BookingDetailsContent>();
  @observable accessor tab: BookingStatusTab = 'all';
  @observable accessor serviceType: ServiceType = 'all';
  private readonly pause = new DebounceHelper(300);
  readonly rebookingList = new Load<readonly EasyReBooking[]>();
  private readonly repo = find(ServiceBookingRepo);

  /** Selects a tab, and resets the type filter. */
  begin(tab: BookingStatusTab) {
    this.narrow(tab, 'all');
  }

  /** Loads or reloads the bookings of the selected tab and type. */
  getAllBookingService() {
    const { tab, serviceType } = this;
    return this.bookingList.from((page) =>
      ask(this.repo.getBookingList(tab, serviceType, page), pageOf(BookingDetailsContent).read),
    );
  }

  /**
   * Selects a tab, and loads its bookings after a short pause: quick taps on several tabs send only one
   * request.
   */
  updateBookingStatusTabs(tab: BookingStatusTab) {
    if (tab === this.tab) return;
    this.narrow(tab, this.serviceType);
    this.pause.run(() => void this.getAllBookingService());
  }

  updateSelectedServiceType(type: ServiceType) {
    this.narrow(this.tab, type);
    return this.getAllBookingService();
  }

  dispose() {
    this.pause.cancel();
  }

  private narrow(tab: BookingStatusTab, type: ServiceType) {
    this.pause.cancel();
    if (tab !== this.tab || type !== this.serviceType) this.bookingList.clear();
    this.tab = tab;
    this.serviceType = type;
  }

  getRebookingList() {
    return this.rebookingList.from(() =>
      ask(this.repo.getRebookingList(), under('data', many(EasyReBooking))),
    );
  }

  /**
   * Puts the services of an earlier booking into the cart. If the cart isn't empty, asks before replacing its
   * services.
   */
  async checkCartSubcategory(earlier: Earlier) {
    const cart = find(CartController);
    // Load the cart first if needed, because the page of a booking doesn't load it.
    const isFilled = await behindLoader(cart.holdsSomething());
    if (!cart.cart.value) return showMessage(cart.cart.reason ?? t('connection_to_api_server_failed'));
    const reason = cart.takes(earlier) ? 'cart_makes_room_for_booking' : undefined;
    if (isFilled && !(await askToReplaceCart(async () => true, reason))) return;
    await this.checkRebookAvailability(earlier);
  }

  private async checkRebookAvailability(earlier: Earlier) {
    const answer = await behindLoader(this.repo.rebookCheck(earlier.id ?? ''));
    if (!succeeded(answer)) return ApiChecker.checkApi(answer);
    const { isProviderAvailable, services = [] } = Availability.fromJson(answer.content);
    if (isProviderAvailable === false && !(await askForAnotherProvider())) return;
    const hasChanged = services.some(
      ({ isAvailable, isPriceChanged }) => isAvailable === false || isPriceChanged,
    );
    if (hasChanged)
      await openServiceUnavailable(await this.withVariationNames(services, earlier), () =>
        this.rebook(earlier),
      );
    else await behindLoader(this.rebook(earlier));
  }

  private async withVariationNames<T extends { serviceId?: string | undefined }>(
    services: readonly T[],
    { id = '' }: Earlier,
  ) {
    const booking = await behindLoader(askForBooking('regular', id));
    const lines = booking instanceof ReadFailure ? [] : (booking.detail ?? []);
    return services.map((one) => ({
      ...one,
      service: lines.find(({ serviceId }) => serviceId === one.serviceId)?.service,
    }));
  }

  /** Puts the services of an earlier booking into the cart. Returns false if that fails. */
  private async rebook({ id = '' }: Earlier) {
    const cart = find(CartController);
    const isAdded = await cart.replaceWith(() => this.repo.addRebookToServer(id));
    if (isAdded) void cart.getCartListFromServer();
    return isAdded;
  }
}
