/*
 * Checks that the service sheet, the cart in the app and the cart on the server stay consistent,
 * also when requests are refused, fail or lose their answers. `start` signs in against a test
 * backend, fills the cart and opens a sheet. The tests then change quantities, send them, and
 * compare the sheet with what the backend has stored. Faults are set on the backend before the
 * call that should meet them, either for the next request or until they are cleared.
 */
import { expect, test, vi } from 'vitest';

import { ApiClient } from '#/customer/api/api-client';
import { CouponController } from '#/customer/feature/coupon/coupon-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { path } from '#/shared/api/path';
import { Service } from '#/shared/service/service-model';
import { loseAnswer, startApp } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CartController } from './cart-controller';

/** Signs in a customer whose cart holds two cleanings of one size and one of another. */
async function start() {
  const { backend, device } = await startApp({ as: 'customer' });
  savedAddress.write({ zoneId: backend.state.zones.all()[0]?.id });
  // The last number picks the size. Sizes 0 and 1 are in the cart and size 2 is not, so the sheet
  // starts as 2, 1, 0.
  backend.fillCart('customer', 'deep-cleaning', 2, 0);
  backend.fillCart('customer', 'deep-cleaning', 1, 1);
  const cart = find(CartController);
  // The cart has to be loaded before the sheet opens, because the sheet takes its starting
  // quantities from it.
  await cart.getCartListFromServer();

  const openSheet = async (slug: string) => {
    const answer = await find(ApiClient).getData(path`/api/v1/customer/service/detail/${slug}`);
    cart.setInitialCartList(Service.fromJson(answer.content));
  };
  await openSheet('deep-cleaning');
  /** Returns the cart items that the server has stored. */
  const onServer = () =>
    [...backend.state.carts.values()].flatMap(({ lines }) =>
      lines.map(
        ({ service_id, quantity }) => `${backend.state.services.get(service_id)?.slug} × ${quantity}`,
      ),
    );
  const inSheet = () => cart.initialCartList.map(({ quantity }) => quantity);
  return { backend, device, cart, openSheet, onServer, inSheet };
}

const add = '/api/v1/customer/cart/add';

test('a sheet starts with what the cart holds, and sends only what it changed', async () => {
  const { backend, cart, onServer, inSheet } = await start();
  // `hasQuantity` is false although the sheet shows three pieces: it tells whether something
  // differs from the cart.
  expect([inSheet(), cart.hasQuantity]).toEqual([[2, 1, 0], false]);
  cart.updateQuantity(0, true);
  cart.updateQuantity(1, false);
  cart.updateQuantity(2, true);
  // Forgets the requests of the setup, so that the count below covers only the sending.
  backend.requests.length = 0;
  // Both calls start before either is awaited, like a double press. The second must return false
  // and send nothing.
  const [first, second] = [cart.addMultipleCartToServer(), cart.addMultipleCartToServer()];
  expect([await first, await second]).toEqual([true, false]);
  expect(onServer()).toEqual(['deep-cleaning × 3', 'deep-cleaning × 1']);
  // The three sizes went from 2 to 3, from 1 to 0 and from 0 to 1. The list from the server shows
  // no sizes, so this line tells them apart.
  expect(inSheet()).toEqual([3, 0, 1]);
  expect(backend.requests.filter(({ method }) => method === 'POST')).toHaveLength(3);
});

test('what the server refuses is told, stays in the sheet, and costs nothing in the cart', async () => {
  const { backend, cart, onServer, inSheet } = await start();
  cart.updateQuantity(0, true);
  cart.updateQuantity(2, true);
  // The refusal hits size 2, which is new to the cart. The change of size 0 from 2 to 3 still gets
  // through.
  backend.refuseNext(add, { message: 'Sold out' });
  expect(await cart.addMultipleCartToServer()).toBe(false);
  expect(snackBarPlace.shown?.content).toMatchObject({ props: { message: 'Sold out' } });
  expect([onServer(), inSheet(), cart.isLoading]).toEqual([
    ['deep-cleaning × 3', 'deep-cleaning × 1'],
    [3, 1, 1],
    false,
  ]);
  // Only size 2 is left to send. Size 0 must stay at 3 and not grow again.
  expect(await cart.addMultipleCartToServer()).toBe(true);
  expect(onServer()).toEqual(['deep-cleaning × 3', 'deep-cleaning × 1', 'deep-cleaning × 1']);
});

test('what was added and whose answers got lost is in the cart just once', async () => {
  const { cart, onServer, inSheet } = await start();
  cart.updateQuantity(0, true);
  cart.updateQuantity(2, true);
  // The server stores the addition, but the app doesn't get the answer. Blindly sending it again
  // would leave size 2 in the cart twice.
  loseAnswer(add);
  expect(await cart.addMultipleCartToServer()).toBe(true);
  expect([inSheet(), cart.hasQuantity]).toEqual([[3, 1, 1], false]);
  expect(onServer()).toEqual(['deep-cleaning × 3', 'deep-cleaning × 1', 'deep-cleaning × 1']);
});

test('a cart that is not known yet is asked for before anything changes', async () => {
  const { backend, cart, onServer, inSheet } = await start();
  // Undefined means that the cart is not known, unlike an empty list. The sheet then counts from
  // zero and shows 1, 0, 0.
  cart.cart.set(undefined);
  cart.updateQuantity(0, true);
  expect(inSheet()).toEqual([1, 0, 0]);
  // Without the list nothing may be sent, so the first attempt fails. The second adds the 1 to the
  // 2 on the server, which gives 3, and leaves size 1 alone.
  backend.failNext('/api/v1/customer/cart/list');
  expect(await cart.addMultipleCartToServer()).toBe(false);
  expect(await cart.addMultipleCartToServer()).toBe(true);
  expect(onServer()).toEqual(['deep-cleaning × 3', 'deep-cleaning × 1']);
});

/** Answers the question that opens before the cart is emptied. */
async function answer(agree: boolean) {
  // The dialog opens only after some asynchronous work, so this waits until it is the top layer.
  const dialog = await vi.waitFor(() => {
    const top = navigator.layers.at(-1);
    if (top?.kind !== 'dialog') throw new Error('Nothing is asked');
    return top;
  });
  // Calls what the confirm button would run. If it returns false, the dialog stays open and the
  // next `answer` meets the same question.
  const { run } = (dialog.view as { props: { run: () => Promise<boolean> } }).props;
  if (!agree) dialog.close(false);
  else if (await run()) dialog.close(true);
}

test('another kind of service takes the place of the cart only after a yes', async () => {
  const { cart, openSheet, onServer } = await start();
  await openSheet('ac-jet-wash');
  cart.updateQuantity(0, true);
  // Not awaited yet: the promise settles only after the dialog is answered, so waiting here would
  // block the test.
  const refused = cart.addMultipleCartToServer();
  await answer(false);
  expect([await refused, onServer()]).toEqual([false, ['deep-cleaning × 2', 'deep-cleaning × 1']]);
  // Works without another `updateQuantity`, because a refused question leaves the choice in the
  // sheet.
  const agreed = cart.addMultipleCartToServer();
  await answer(true);
  expect([await agreed, onServer()]).toEqual([true, ['ac-jet-wash × 1']]);
});

test('a replacement that breaks off gives the old cart back, at once or when there is a connection again', async () => {
  const { backend, device, cart, openSheet, onServer } = await start();
  const old = ['deep-cleaning × 2', 'deep-cleaning × 1'];
  await openSheet('ac-jet-wash');
  cart.updateQuantity(0, true);
  const added = cart.addMultipleCartToServer();
  // Refuses only the first addition, the one of the new service. Putting the old items back then
  // succeeds at once.
  backend.refuseNext(add);
  await answer(true);
  expect(onServer()).toEqual(old);

  // Now every addition fails, also those that would restore the old cart. The second try starts
  // from an empty cart and must not forget the old items because of that.
  backend.always(add, { fail: true });
  await answer(true);
  await answer(true);
  expect(onServer()).toEqual([]);
  await answer(false);
  expect(await added).toBe(false);
  // Waits for the last attempt to restore the cart before the fault is cleared. Otherwise that
  // attempt could succeed, and the restart would prove nothing.
  await vi.waitFor(() => expect(backend.requests.at(-1)?.path).toBe(add));

  backend.always(add, null);
  // Starts the app again with the same backend and device, so the old items must have been kept on
  // the device to come back.
  await startApp({ as: 'customer', backend, device });
  await vi.waitFor(() => expect(find(CartController).cartList).toHaveLength(2));
  expect(onServer()).toEqual(old);
});

test('a cart that becomes too small for its coupon says that it has lost it', async () => {
  const { cart } = await start();
  await find(CouponController).applyCoupon('BORO500');
  expect(cart.cartList[0]?.couponCode).toBe('BORO500');
  const [two] = cart.cartList;
  // Three pieces still satisfy the coupon, so no message may appear.
  if (two) await cart.updateCartQuantityToApi(two, 3);
  expect(snackBarPlace.shown).toBeUndefined();
  // Removing the larger item leaves one piece, which is too little for the coupon.
  if (two) await cart.removeCartFromServer(two);
  expect(cart.cartList).toHaveLength(1);
  expect(snackBarPlace.shown?.content).toMatchObject({
    props: { message: t('coupon_removed_successfully') },
  });
});

test('what another phone has taken out of the cart goes here too, once it is refused', async () => {
  const { backend, cart } = await start();
  // Removes the first item directly on the backend, so the app still believes that it has two.
  for (const { lines } of backend.state.carts.values()) lines.shift();
  const [gone] = cart.cartList;
  if (gone) await cart.updateCartQuantityToApi(gone, 3);
  expect(cart.cartList).toHaveLength(1);
});

test('what a broken replacement took out never pushes out what the customer has chosen since', async () => {
  const { backend, cart, openSheet, onServer } = await start();
  await openSheet('ac-jet-wash');
  cart.updateQuantity(0, true);
  const added = cart.addMultipleCartToServer();
  backend.always(add, { fail: true });
  await answer(true);
  // Stands for a choice made elsewhere while the question is still open and the old items are
  // waiting to return.
  backend.fillCart('customer', 'kitchen-cleaning');
  // Additions work again before the dialog closes, so only the controller itself can keep the old
  // items from coming back.
  backend.always(add, null);
  await answer(false);
  await added;
  await vi.waitFor(() => expect(cart.cartList).toHaveLength(1));
  expect(onServer()).toEqual(['kitchen-cleaning × 1']);
});

test('a server may also say that there is no cart', async () => {
  const { backend, cart } = await start();
  // A successful status with this code must count as an empty cart and not as a failed load.
  backend.refuseNext('/api/v1/customer/cart/list', { status: 200, code: 'default_204' });
  await cart.getCartListFromServer();
  expect([cart.cart.failed, cart.cartList]).toEqual([false, []]);
});
