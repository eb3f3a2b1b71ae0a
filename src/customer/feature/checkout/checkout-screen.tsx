import { reaction, when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { PaymentPage } from '#/customer/feature/payment/payment-page';
import { PremiumCardWidget } from '#/customer/feature/subscription/premium-card-widget';
import { pages } from '#/customer/pages';
import { onConnectivity } from '#/platform/connectivity';
import { pause } from '#/platform/pause';
import { morvaneSession } from '#/shared/session/session';
import { useBackPress, useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { useStep } from '#/ui/use-step';

import { CheckOutController, type CheckoutStep } from './check-out-controller';
import { checkoutDraft } from './checkout-draft';
import { CheckoutFrame, Terms } from './checkout-frame';
import { CheckoutHeaderWidget } from './checkout-header-widget';
import { CompletePage, type CompletePageProps } from './complete-page';
import { OrderDetailsPage } from './order-details-page';
import { ServiceLines } from './price-summary';
import { RequiredSection } from './question';
import { settlePlace } from './service-place';

interface CheckoutScreenProps extends CompletePageProps {
  currentPage?: CheckoutStep | 'complete';
}

/** Checkout of the cart, with the page that confirms the placed booking. */
export default observer(function CheckoutScreen({ currentPage, ...placed }: CheckoutScreenProps) {
  return currentPage === 'complete' ? <CompletePage {...placed} /> : <CheckoutSteps first={currentPage} />;
});

const CheckoutSteps = observer(function CheckoutSteps({ first }: { first: CheckoutStep | undefined }) {
  const layer = useLayer();
  const cart = find(CartController);
  const [checkout] = useState(() => new CheckOutController(first));
  const { step } = checkout;

  useEffect(() => {
    let latest = 0;
    /** Asks every 5 s whether a sent order was placed. The `online` event misses short network failures. */
    const look = async ({ silent = true } = {}) => {
      if (!layer.open || !checkout.order.isOpen || checkout.isLoading) return;
      const mine = ++latest;
      if ((await checkout.order.settle({ silent })) !== undefined) return;
      await pause(5000);
      if (mine === latest) await look();
    };
    checkoutDraft.markLeft(false);
    if (checkout.order.isOpen) void look({ silent: false });
    else void openCart();
    const stops = [
      reaction(
        () => checkout.draft,
        (draft) => {
          checkoutDraft.keep(draft);
          // `missing` marks a section that the customer has left incomplete. This change may have completed
          // it, so remove the mark.
          checkout.missing = undefined;
        },
      ),
      reaction(
        () => checkout.step,
        (current) => {
          if (layer.open) navigator.setAddress(layer, pages.checkout({ currentPage: current }));
        },
      ),
      reaction(() => cart.preselectedProvider, settlePlace, { fireImmediately: true }),
      // If the response to the order got lost, look for the booking when the network is back, or when the
      // cart turns out to be empty, as it is after an order.
      onConnectivity((online) => void (online && look())),
      reaction(
        () => cart.cart.value && !cart.cart.loading && cart.cartList.length === 0,
        (isEmpty) => void (isEmpty && look()),
      ),
    ];
    return () => {
      latest++;
      for (const stop of stops) stop();
      if (!layer.open) checkoutDraft.markLeft(true);
    };
  }, [checkout, cart, layer]);

  useBackPress(() => {
    // Ignore the back button while an order is being sent.
    if (checkout.isLoading && checkout.order.isOpen) return true;
    if (step !== 'payment') return false;
    checkout.step = 'orderDetails';
    return true;
  });

  const head = useStep(step);
  const isPayment = step === 'payment';
  return (
    <CheckoutFrame
      checkout={checkout}
      load={cart.cart}
      isEmpty={cart.cartList.length === 0}
      isPayment={isPayment}
      head={
        <div ref={head}>
          <CheckoutHeaderWidget step={step} />
        </div>
      }
      questions={() =>
        isPayment ? (
          <RequiredSection missing={checkout.missing === 'payment'} className="card p-4">
            <PaymentPage payment={checkout.payment} />
          </RequiredSection>
        ) : (
          <OrderDetailsPage checkout={checkout} />
        )
      }
      plan={
        !isPayment && morvaneSession.isLoggedIn && <PremiumCardWidget saved={checkout.price.proDiscount} />
      }
      lines={
        !isPayment && (
          <>
            <ServiceLines lines={cart.cartList} days={checkout.schedule.scheduleDaysCount} />
            <div className="border-line border-t" />
          </>
        )
      }
    >
      {!isPayment && <Terms checkout={checkout} />}
    </CheckoutFrame>
  );
});

/** Loads the cart, and goes to the home page if it is empty. */
async function openCart() {
  const cart = find(CartController);
  const page = navigator.topPage;
  const isKnown = await cart.getCartListFromServer();
  await when(() => !cart.cart.loading);
  if (isKnown && cart.cartList.length === 0 && page?.open) navigator.replaceAll('/');
}
