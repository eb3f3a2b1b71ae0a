/*
 * Shows the cart page: the items, the provider if customers may choose one, and the price with the
 * way to the checkout. The page keeps no cart data of its own; it reads `CartController`, so a
 * change made by an item's row or by the provider's panel redraws it. Opening the page loads the
 * cart again and then checks the provider. The price button repeats that check before it hands the
 * items to the checkout draft.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { configuration } from '#/customer/api/configuration';
import { checkoutDraft } from '#/customer/feature/checkout/checkout-draft';
import { pages } from '#/customer/pages';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { showMessage, snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { openAvailableProviders } from './available-provider-widget';
import { CartController } from './cart-controller';
import { CartServiceWidget } from './cart-service-widget';
import { PriceBar } from './price-bar';
import { ProviderInfoWidget } from './provider-info-widget';
import { refuseSmallCart, smallestBookingProblem } from './smallest-booking';

export default observer(function CartScreen() {
  const controller = find(CartController);
  const layer = useLayer();

  useEffect(() => {
    // Hide the message "Added to your cart", because its link leads to this page.
    snackBarPlace.hide();
    const check = async () => {
      // The check below needs the loaded cart, because the provider is taken from its first item.
      // With an empty `cartList` the provider is undefined and counts as available.
      await controller.getCartListFromServer();
      // Loading takes time, and the customer may have opened something else meanwhile. Offer other
      // providers only if this page is still the top layer.
      if (controller.checkProviderUnavailability() && navigator.layers.at(-1) === layer)
        void openAvailableProviders();
    };
    void check();
  }, [controller, layer]);

  const { cartList: lines } = controller;
  // One element for two places: above the items in a narrow window, beside them in a wide one. It
  // is falsy, and so draws nothing, if direct booking of providers is off.
  const provider = configuration().directProviderBooking && <ProviderInfoWidget />;
  const isFilled = lines.length > 0;
  return (
    <Screen
      title={t('cart')}
      cards
      width={layout.isDesktop ? 1200 : 720}
      footer={isFilled && !layout.isDesktop && <PriceButton />}
      onRefresh={() => controller.getCartListFromServer()}
    >
      <Loaded load={controller.cart}>
        {() =>
          isFilled ? (
            <div className="desktop:grid-cols-[2fr_1fr] desktop:items-start desktop:gap-6 grid grid-cols-1 gap-4">
              {!layout.isDesktop && provider}
              <section>
                <h2 className="text-hint mb-2">{t('services_in_cart', { count: lines.length })}</h2>
                <ul className="grid grid-cols-1 gap-3">
                  {lines.map((line, index) => (
                    <li key={line.id ?? index}>
                      <CartServiceWidget line={line} />
                    </li>
                  ))}
                </ul>
              </section>
              {layout.isDesktop && (
                <div className="grid gap-4">
                  {provider}
                  <section className="card p-4">
                    <PriceButton />
                  </section>
                </div>
              )}
            </div>
          ) : (
            <NoDataScreen type="cart">
              <Button onClick={() => navigator.to(pages.categories({}))}>{t('find_a_service')}</Button>
            </NoDataScreen>
          )
        }
      </Loaded>
    </Screen>
  );
});

/** The cart's price and the button to the checkout, with a note if the price is too low or too high. */
const PriceButton = observer(function PriceButton() {
  const cart = find(CartController);
  // The total comes from the server's response, not from adding up the items. After items are
  // added, it stays at the old amount until the cart has been loaded again.
  const { totalCost = 0 } = cart.cart.value ?? {};
  const { maxBookingAmount: most = 0 } = configuration();
  // Only one note is shown, and the one about a too small booking comes first. A maximum of 0
  // means no limit. With a maximum of 500, a total of 500 gives no note, but 501 does.
  const note =
    smallestBookingProblem() ??
    (most > 0 && totalCost > most
      ? t('maximum_order_amount_exceed', { amount: PriceConverter.exactly(most) })
      : undefined);

  // The provider is checked first, so `refuseSmallCart` runs only if the provider is available.
  // The draft must get the items before the checkout page opens.
  const proceed = () => {
    if (cart.checkProviderUnavailability()) {
      showMessage(t('your_selected_provider_is_unavailable_right_now'));
      void openAvailableProviders();
    } else if (!refuseSmallCart()) {
      checkoutDraft.begin(cart.cartList);
      navigator.to(pages.checkout({}));
    }
  };

  return (
    <>
      {note && <p className="text-small text-hint mb-2 text-center">{note}</p>}
      <PriceBar amount={totalCost} busy={cart.changingLine !== undefined} onClick={proceed}>
        {t('proceed_to_checkout')}
      </PriceBar>
    </>
  );
});
