/*
 * Draws one cart item as a row that links to its service and lets the customer change the quantity
 * or remove the item. The row changes nothing itself: it calls `CartController`, which sends the
 * request and updates the cart, and the new `line` then arrives from the page. The controller's
 * `changingLine` ties the rows together.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { variantOf } from '#/shared/booking/variant';
import { PriceConverter } from '#/shared/money/price-converter';
import { Stepper } from '#/ui/fields/stepper';
import { SwipeRow } from '#/ui/lists/swipe-row';
import { PageLink } from '#/ui/page-link';
import { confirm } from '#/ui/panels/confirm';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { CartController } from './cart-controller';
import type { CartModel } from './cart-models';

export const CartServiceWidget = observer(function CartServiceWidget({ line }: { line: CartModel }) {
  const cart = find(CartController);
  const { service, quantity = 1, totalCost, id } = line;
  // Items that the controller shows right after storing them have no `service` yet. Their rows
  // appear once the cart has been loaded again.
  if (!service) return null;
  const { name = '', slug = '', thumbnailFullPath } = service;
  const remove = () => cart.removeCartFromServer(line);
  // Used by the stepper's remove action. The swipe gets `remove` directly, without this dialog.
  const ask = () =>
    confirm({
      title: t('are_you_sure_to_delete_this_service'),
      picture: Images.deleteProfile,
      description: name,
      yes: word('remove'),
      danger: true,
      run: remove,
    });
  // The controller accepts one change at a time and returns false for a second one, so the
  // steppers of all rows are disabled during a change. Only the row whose id equals `changingLine`
  // looks busy.
  return (
    <SwipeRow share={30} label={`${word('remove')}: ${name}`} onDelete={remove}>
      <div className="card flex flex-wrap items-center justify-end gap-3 p-3">
        <PageLink
          to={pages.service({ slug })}
          className="flex min-w-0 flex-1 basis-[11em] items-center gap-3 rounded-lg"
        >
          <Picture src={thumbnailFullPath} alt="" className="size-16 rounded-lg" />
          <span className="min-w-0 flex-1">
            <span className="line-clamp-2 leading-normal font-medium">{name}</span>
            <span className="text-hint text-small line-clamp-1 leading-normal">{variantOf(line)}</span>
            <span dir="ltr" className="text-brand mt-0.5 inline-block font-medium">
              {PriceConverter.exactly(totalCost)}
            </span>
          </span>
        </PageLink>
        <Stepper
          label={name}
          value={quantity}
          busy={cart.changingLine === id}
          disabled={cart.changingLine !== undefined}
          onChange={(value) => void cart.updateCartQuantityToApi(line, value)}
          onRemove={() => void ask()}
        />
      </div>
    </SwipeRow>
  );
});
