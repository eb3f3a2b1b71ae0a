import { askToReplaceCart } from '#/customer/feature/cart/ask-to-replace-cart';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { flag01, many, record, under } from '#/shared/records/record';
import { behindLoader } from '#/ui/behind-loader';
import { confirm } from '#/ui/confirm';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { EasyReBooking } from './easy-re-booking-model';
import { ServiceBookingRepo } from './service-booking-repo';

const Availability = record({ isProviderAvailable: flag01, isServiceInfoUnchanged: flag01 });

export class ServiceBookingController {
  /** Earlier bookings, ready to be booked again. */
  readonly rebookingList = new Load<readonly EasyReBooking[]>();
  private readonly repo = find(ServiceBookingRepo);

  getRebookingList() {
    return this.rebookingList.from(() =>
      ask(this.repo.getRebookingList(), under('data', many(EasyReBooking))),
    );
  }

  /** Puts the services of an earlier booking into the cart. One of another kind has to make room first. */
  async checkCartSubcategory({ id = '', subCategoryId }: EasyReBooking) {
    const cart = find(CartController);
    const isOtherKind = cart.cartList.some((line) => line.subCategoryId !== subCategoryId);
    if (isOtherKind && !(await askToReplaceCart(() => cart.removeAllCartItem()))) return;
    await this.checkRebookAvailability(id);
  }

  private async checkRebookAvailability(id: string) {
    const answer = await behindLoader(this.repo.rebookCheck(id));
    if (!succeeded(answer)) return ApiChecker.checkApi(answer);
    const { isProviderAvailable, isServiceInfoUnchanged } = Availability.fromJson(answer.content);
    if (isProviderAvailable && isServiceInfoUnchanged) return this.rebook(id);
    await confirm({
      title: t('rebook_changed'),
      description: t('rebook_changed_text'),
      yes: t('add_to_cart'),
      no: t('cancel'),
      run: () => this.rebook(id),
    });
  }

  private async rebook(id: string) {
    const answer = await behindLoader(this.repo.addRebookToServer(id));
    if (!succeeded(answer)) return ApiChecker.checkApi(answer);
    void find(CartController).getCartListFromServer();
    showMessage(t('successfully_added_to_cart'), { type: 'success' });
  }
}
