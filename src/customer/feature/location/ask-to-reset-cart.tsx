import { CartController } from '#/customer/feature/cart/cart-controller';
import { Images } from '#/customer/images';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

/** Asks whether to change to another zone, which empties the cart. Returns true once the cart is empty. */
export function askToResetCart(reason: TextKey = 'if_you_change_location') {
  const controller = find(CartController);
  const isEmpty = controller.cart.value !== undefined && controller.cartList.length === 0;
  return confirm({
    picture: Images.warning,
    title: t(isEmpty ? 'move_to_other_area' : 'are_you_sure_to_reset'),
    description: t(isEmpty ? 'other_area_differs' : reason),
    danger: !isEmpty,
    run: () => controller.removeAllCartItem(),
  });
}
