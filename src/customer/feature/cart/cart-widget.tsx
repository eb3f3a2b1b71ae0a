import { ShoppingCart } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { Badge } from '#/ui/badge';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { CartController } from './cart-controller';

/** The cart with the number of its lines. */
export const CartWidget = observer(function CartWidget({ size = 22 }: { size?: number }) {
  return (
    <Badge count={find(CartController).cartList.length}>
      <ShoppingCart size={size} aria-hidden />
    </Badge>
  );
});

/** Leads to the cart from a page's bar. On a wide window the menu bar does that. */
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
