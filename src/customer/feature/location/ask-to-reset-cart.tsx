import { CartController } from '#/customer/feature/cart/cart-controller';
import { Images } from '#/customer/images';
import { confirm } from '#/ui/confirm';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

/** The services in a cart belong to one zone. True once the customer agreed and the cart is empty. */
export const askToResetCart = (reason: TextKey = 'if_you_change_location') =>
  confirm({
    picture: Images.warning,
    title: t('are_you_sure_to_reset'),
    description: t(reason),
    danger: true,
    run: () => find(CartController).removeAllCartItem(),
  });
