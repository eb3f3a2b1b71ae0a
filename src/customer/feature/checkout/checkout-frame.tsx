import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PriceBar } from '#/customer/feature/cart/price-bar';
import type { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { ConditionCheckBox } from '#/shared/auth/condition-check-box';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import type { Checkout } from './checkout';
import { PriceLines, PriceTotal } from './price-summary';
import { RequiredSection } from './question';

interface CheckoutFrameProps<T> {
  checkout: Checkout;
  /** The cart or the provider's offer that is being booked. */
  load: Load<T>;
  isEmpty?: boolean;
  /** Whether the customer chooses how to pay in this step. The button then places the booking. */
  isPayment?: boolean;
  head?: ReactNode;
  questions: (value: T) => ReactNode;
  /** Card that shows what a subscription saves on this booking. */
  plan?: ReactNode;
  /** `lines` is shown above the price, `children` below it. */
  lines?: ReactNode;
  children: ReactNode;
}

/** Page of a checkout: the questions, the price, and the button to go on. */
export const CheckoutFrame = observer(function CheckoutFrame<T>({
  checkout,
  load,
  isEmpty = false,
  isPayment = true,
  head,
  questions,
  plan,
  lines,
  children,
}: CheckoutFrameProps<T>) {
  const { price, payment } = checkout;
  const { isDesktop } = layout;
  const button = (
    <PriceBar
      label={payment.shares.walletPart > 0 ? t('due_amount') : undefined}
      amount={payment.shares.due}
      disabled={isPayment && payment.isEmpty}
      onClick={() => checkout.proceed()}
    >
      {t(isPayment ? 'confirm_booking' : 'make_payment')}
    </PriceBar>
  );
  return (
    <Screen
      cards
      title={t('checkout')}
      width={isDesktop ? 1200 : 720}
      footer={!isDesktop && load.value !== undefined && !isEmpty && button}
    >
      {head}
      <Loaded load={load}>
        {(value) => (
          <div className="desktop:grid-cols-[3fr_2fr] desktop:items-start desktop:gap-6 grid grid-cols-1 gap-3">
            {questions(value)}
            <div className="grid grid-cols-1 gap-3">
              {plan}
              <section className="card p-4">
                <h2 className="text-large mb-3 font-bold">{t('cart_summary')}</h2>
                <dl className="grid gap-2">
                  {lines}
                  <PriceLines price={price} short={isPayment} />
                  <PriceTotal payment={payment} />
                </dl>
                {children}
                {isDesktop && <div className="mt-4">{button}</div>}
              </section>
            </div>
          </div>
        )}
      </Loaded>
    </Screen>
  );
}) as <T>(props: CheckoutFrameProps<T>) => ReactNode;

export const Terms = observer(function Terms({ checkout }: { checkout: Checkout }) {
  return (
    <RequiredSection missing={checkout.missing === 'terms'} className="-mx-2 mt-2 rounded-lg px-2">
      <ConditionCheckBox
        checked={checkout.acceptTerms}
        onChange={(accepted) => {
          checkout.acceptTerms = accepted;
        }}
      />
    </RequiredSection>
  );
});
