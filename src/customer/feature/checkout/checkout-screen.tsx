import { reaction, when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { PriceBar } from '#/customer/feature/cart/price-bar';
import { PaymentPage } from '#/customer/feature/payment/payment-page';
import { pages } from '#/customer/pages';
import { onConnectivity } from '#/platform/connectivity';
import { Loaded } from '#/shared/api/loaded';
import { ConditionCheckBox } from '#/shared/auth/condition-check-box';
import { useBackPress, useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { useStep } from '#/ui/use-step';
import { layout } from '#/ui/width';

import { CheckOutController, type CheckoutStep } from './check-out-controller';
import { checkoutDraft } from './checkout-draft';
import { CheckoutHeaderWidget } from './checkout-header-widget';
import { CompletePage, type CompletePageProps } from './complete-page';
import { OrderDetailsPage } from './order-details-page';
import { PriceLines, PriceTotal, ServiceLines } from './price-summary';
import { Asked } from './question';
import { settlePlace } from './service-place';

interface CheckoutScreenProps extends CompletePageProps {
  currentPage?: CheckoutStep | 'complete';
}

/** The way from the cart to a booking. */
export default observer(function CheckoutScreen({ currentPage, ...placed }: CheckoutScreenProps) {
  return currentPage === 'complete' ? <CompletePage {...placed} /> : <CheckoutSteps first={currentPage} />;
});

const CheckoutSteps = observer(function CheckoutSteps({ first }: { first: CheckoutStep | undefined }) {
  const layer = useLayer();
  const cart = find(CartController);
  const [checkout] = useState(() => new CheckOutController(first));
  const { step } = checkout;

  useEffect(() => {
    void openCart(checkout);
    const stops = [
      reaction(
        () => checkout.draft,
        (draft) => {
          checkoutDraft.keep(draft);
          // What was asked for may be here now.
          checkout.missing = undefined;
        },
      ),
      reaction(
        () => checkout.step,
        (current) => {
          if (layer.open) navigator.rename(layer, pages.checkout({ currentPage: current }));
        },
      ),
      reaction(() => cart.preselectedProvider, settlePlace, { fireImmediately: true }),
      // The answer may have got lost with the connection. An empty cart tells, whoever has loaded it.
      onConnectivity((online) => online && lookAfterOrder(checkout)),
      reaction(
        () => cart.cart.value && !cart.cart.loading && cart.cartList.length === 0,
        (isEmpty) => isEmpty && lookAfterOrder(checkout),
      ),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [checkout, cart, layer]);

  useBackPress(() => {
    // An order that is on its way is waited for.
    if (checkout.isLoading && checkout.isSent) return true;
    if (step !== 'payment') return false;
    checkout.step = 'orderDetails';
    return true;
  });

  const head = useStep(step);
  const { isDesktop } = layout;
  return (
    <Screen
      cards
      title={t('checkout')}
      width={isDesktop ? 1200 : 720}
      footer={!isDesktop && cart.cartList.length > 0 && <ProceedToCheckoutButton checkout={checkout} />}
    >
      <div ref={head}>
        <CheckoutHeaderWidget step={step} />
      </div>
      <Loaded load={cart.cart}>
        {() => (
          <div className="desktop:grid-cols-[3fr_2fr] desktop:items-start desktop:gap-6 grid grid-cols-1 gap-3">
            {step === 'payment' ? (
              <Asked missing={checkout.missing === 'payment'} className="card p-4">
                <PaymentPage payment={checkout.payment} />
              </Asked>
            ) : (
              <OrderDetailsPage checkout={checkout} />
            )}
            <CartSummery checkout={checkout} />
          </div>
        )}
      </Loaded>
    </Screen>
  );
});

function lookAfterOrder(checkout: CheckOutController) {
  if (checkout.isSent && !checkout.isLoading) void checkout.becameBooking();
}

/** Opens with what the server has now. Without anything to book there is nothing to do here. */
async function openCart(checkout: CheckOutController) {
  if (checkout.isSent) return checkout.becameBooking();
  const cart = find(CartController);
  const page = navigator.topPage;
  const isKnown = await cart.getCartListFromServer();
  await when(() => !cart.cart.loading);
  if (isKnown && cart.cartList.length === 0 && page?.open) navigator.replaceAll('/');
  return undefined;
}

const CartSummery = observer(function CartSummery({ checkout }: { checkout: CheckOutController }) {
  const { step, price, schedule, payment } = checkout;
  const isPayment = step === 'payment';
  return (
    <section className="card p-4">
      <h2 className="text-large mb-3 font-bold">{t('cart_summary')}</h2>
      <dl className="grid gap-2">
        {!isPayment && (
          <>
            <ServiceLines lines={find(CartController).cartList} days={schedule.scheduleDaysCount} />
            <div className="border-line border-t" />
          </>
        )}
        <PriceLines price={price} short={isPayment} />
        <PriceTotal payment={payment} />
      </dl>
      {!isPayment && (
        <Asked missing={checkout.missing === 'terms'} className="-mx-2 mt-2 rounded-lg px-2">
          <ConditionCheckBox
            checked={checkout.acceptTerms}
            onChange={(accepted) => {
              checkout.acceptTerms = accepted;
            }}
          />
        </Asked>
      )}
      {layout.isDesktop && (
        <div className="mt-4">
          <ProceedToCheckoutButton checkout={checkout} />
        </div>
      )}
    </section>
  );
});

const ProceedToCheckoutButton = observer(function ProceedToCheckoutButton({
  checkout,
}: {
  checkout: CheckOutController;
}) {
  const { step, payment } = checkout;
  const isPayment = step === 'payment';
  return (
    <PriceBar
      label={payment.shares.paid > 0 ? t('due_amount') : undefined}
      amount={payment.shares.due}
      disabled={isPayment && payment.isEmpty}
      onClick={() => checkout.proceed()}
    >
      {t(!isPayment ? 'make_payment' : payment.isOnline ? 'pay_now' : 'confirm_booking')}
    </PriceBar>
  );
});
