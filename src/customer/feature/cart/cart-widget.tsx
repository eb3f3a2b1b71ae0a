import { ShoppingCart } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { Badge } from '#/ui/badge';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { CartController } from './cart-controller';

/** Cart icon with the number of items. */
export const CartWidget = observer(function CartWidget({ size = 22 }: { size?: number }) {
  return (
    <Badge count={find(CartController).cartList.length}>
      <ShoppingCart size={size} aria-hidden />
    </Badge>
  );
});

/** Link to the cart in a page's top bar. Not for wide windows, where the menu bar has a link to the cart. */
export const CartButton = observer(function CartButton() {
  if (layout.isDesktop) return null;
  return (
    <PageLink
      label={`${t('cart')}: ${digits(find(CartController).cartList.length)}`}
      to={pages.cart({})}
      className="icon-button size-11"
    >
      <CartWidget />
    </PageLink>
  );
});
