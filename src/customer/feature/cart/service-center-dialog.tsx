/*
 * Lets the customer set quantities for the variations of a service and send them to the cart, or
 * start a post about the service instead. The opener fills `initialCartList` in the shared
 * `CartController` first, and the dialog then draws its lines from that list and writes each
 * change back to it by position. The dialog itself keeps no quantities, so what is sent is
 * whatever the controller holds at that moment. The discount note is worked out from the service
 * alone.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { openBottomCreatePost } from '#/customer/feature/post/bottom-create-post-dialog';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import type { ProviderData } from '#/shared/provider/provider-model';
import { SelectedProductWidget } from '#/shared/provider/selected-product-widget';
import type { Service } from '#/shared/service/service-model';
import { VariationPrice } from '#/shared/service/service-price';
import { variationSheet, Variations } from '#/shared/service/variation-sheet';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CartController, isOutOfReach } from './cart-controller';

interface Offer {
  service: Service;
  /** The provider, if the customer has opened the service from a provider's page. */
  provider?: ProviderData | undefined;
}

/** Opens the sheet where the customer chooses how much of a service to put into the cart. */
export function openServiceCenter(offer: Offer) {
  // When this check holds, the controller's list stays as it was and the caller gets undefined
  // instead of a sheet.
  if (isOutOfReach()) return undefined;
  // This must run before the sheet opens, because the dialog takes its lines from
  // `initialCartList` and would otherwise show those of an earlier service.
  find(CartController).setInitialCartList(offer.service);
  return navigator.sheet(<ServiceCenterDialog {...offer} />, variationSheet(offer.service));
}

const ServiceCenterDialog = observer(function ServiceCenterDialog({ service, provider }: Offer) {
  const layer = useLayer();
  const cart = find(CartController);
  // The sheet starts with the quantities in the cart, so its buttons wait until the cart has loaded.
  const isUnknown = cart.cart.loading && !cart.cart.value;
  // A closed layer counts as busy too, so a second tap while the sheet is going away can't add or
  // post again.
  const busy = isUnknown || cart.isLoading || !layer.open;
  const { directProviderBooking, biddingStatus } = configuration();
  // A provider passed in by the opener wins. The cart's preselected one counts only if the cart
  // takes this service.
  const chosen = provider ?? (cart.takes(service) ? cart.preselectedProvider : undefined);
  const names = service.variationsAppFormat?.zoneWiseVariations ?? [];
  // Names are matched by position, and `onChange` hands the same position to `updateQuantity`, so
  // the lines must keep the order of `initialCartList`. Where no name exists at that position, the
  // key serves: "deep-clean" is shown as "deep clean".
  const lines = cart.initialCartList.map(({ variantKey = '', serviceCost, quantity = 0 }, index) => ({
    key: variantKey,
    name: names[index]?.variantName ?? variantKey.replaceAll('-', ' '),
    price: <VariationPrice service={service} price={serviceCost ?? 0} />,
    quantity,
  }));

  // A customer who isn't allowed to use the cart goes to the login notice, with this service's
  // page as the place to return to. Otherwise the sheet closes only if the controller reports
  // success, so after a failure the chosen quantities are still on screen.
  const add = async () => {
    if (!cart.isAllowed) {
      const { slug = '' } = service;
      const redirect = pages.service({ slug, provider: provider?.id });
      navigator.to(pages.notLogged({ redirect, title: 'cart' }));
    } else if (await cart.addMultipleCartToServer(provider?.id)) layer.close();
  };

  const post = () => {
    layer.close();
    openBottomCreatePost(service);
  };

  return (
    <Variations
      lines={lines}
      busy={busy}
      onChange={(index, increment) => cart.updateQuantity(index, increment)}
      note={<DiscountTerms service={service} />}
    >
      {directProviderBooking && chosen && <SelectedProductWidget provider={chosen} />}
      <div className="mt-3 flex gap-2.5">
        {biddingStatus && (
          <button
            type="button"
            aria-label={t('create_post')}
            disabled={busy}
            onClick={post}
            className="tinted grid size-12 shrink-0 place-items-center rounded-lg [--tint:var(--accent)]"
          >
            <img src={Images.customPostIcon} alt="" className="size-7" />
          </button>
        )}
        <Button wide busy={busy} disabled={!cart.hasQuantity} onClick={add}>
          {t(cart.cartList[0]?.serviceId === service.id ? 'update_cart' : 'add_to_cart')}
        </Button>
      </div>
    </Variations>
  );
});

/** Conditions of the service's discount: the minimum purchase and the maximum discount. */
const DiscountTerms = observer(function DiscountTerms({ service }: { service: Service }) {
  const { discountAmount, discountAmountType, minPurchase, maxDiscountAmount } =
    PriceConverter.discountCalculation(service);
  if (!discountAmount) return null;
  // Only a percentage needs a cap, since a fixed discount can't grow with the price. The 0 is
  // falsy and drops out in the filter below: with a minimum of 200 and a maximum of 50, a
  // percentage gives two terms, any other type just the first.
  const most = discountAmountType === 'percent' ? maxDiscountAmount : 0;
  const terms = [
    minPurchase && t('to_get_this_offer_you_need_to_spend', { amount: PriceConverter.exactly(minPurchase) }),
    most && t('to_save_upto', { amount: PriceConverter.exactly(most) }),
  ].filter(Boolean);
  if (terms.length === 0) return null;
  return <p className="text-small text-hint mt-1 px-5 text-center">{terms.join(' · ')}</p>;
});
