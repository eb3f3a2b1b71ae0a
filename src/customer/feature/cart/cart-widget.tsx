import { ShoppingCart } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { CartController } from './cart-controller';

/** The cart with the number of its lines. */
export const CartWidget = observer(function CartWidget({ size = 22 }: { size?: number }) {
  const { length } = find(CartController).cartList;
  return (
    <span className="relative inline-grid">
      <ShoppingCart size={size} aria-hidden />
      {length > 0 && (
        <span
          key={length}
          className="text-tiny message-from-bottom absolute -end-2 -top-2 grid h-4.5 min-w-4.5 place-items-center rounded-full bg-[color-mix(in_srgb,var(--danger)_80%,black)] px-1 leading-none font-semibold text-white"
        >
          {digits(length)}
        </span>
      )}
    </span>
  );
});

/** Leads to the cart from a page's bar. */
export const CartButton = observer(function CartButton() {
  return (
    <button
      type="button"
      aria-label={`${t('cart')}: ${digits(find(CartController).cartList.length)}`}
      onClick={() => navigator.to(pages.cart({}))}
      className="icon-button size-11"
    >
      <CartWidget />
    </button>
  );
});
