/*
 * Renders the rows of a price: the services, the amounts added or taken off, and the total with
 * its split between the wallet and another payment. The amounts come from a `Price` and a
 * `PaymentChoice`; little is calculated here beyond the cost of a service line and the fee after a
 * subscription's discount. The components return bare rows of `dt` and `dd`, so whoever uses them
 * has to supply the surrounding `dl`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { configuration } from '#/customer/api/configuration';
import type { CartModel } from '#/customer/feature/cart/cart-models';
import type { PaymentChoice } from '#/customer/feature/payment/payment-choice';
import { variantOf } from '#/shared/booking/variant';
import { FormerPrice } from '#/shared/money/former-price';
import { PriceConverter } from '#/shared/money/price-converter';
import { ProBadge } from '#/shared/money/pro-badge';
import { digits, isolated, t } from '#/ui/texts';

import type { Price } from './price';

interface LineProps {
  label: ReactNode;
  /**
   * Pass a discount as a positive number, as `Price` holds it; the minus comes from `sign`.
   */
  amount: number;
  /**
   * This is the typographic minus, not a hyphen. The comparison in `PriceLine` needs the same
   * character, or discounts lose their highlight.
   */
  sign?: '+' | '−';
  badge?: boolean;
  /** Amount before the subscription's discount, shown crossed out. */
  before?: number | undefined;
}

/**
 * An amount of 0 gets neither sign nor highlight, so an unused discount reads as a plain zero. The
 * amount is set left to right, which keeps the sign in front of the number in right-to-left
 * languages too.
 */
const PriceLine = observer(function PriceLine({ label, amount, sign, badge = false, before }: LineProps) {
  return (
    <div className="flex items-baseline justify-between gap-4">
      <dt className="text-hint flex min-w-0 items-center gap-1.5 wrap-anywhere">
        {label}
        {badge && <ProBadge />}
      </dt>
      <dd dir="ltr" className={`shrink-0 ${sign === '−' && amount > 0 ? 'text-brand font-medium' : ''}`}>
        {before !== undefined && (
          <FormerPrice className="me-1.5">{PriceConverter.exactly(before)}</FormerPrice>
        )}
        {amount > 0 && sign && `${sign} `}
        {PriceConverter.exactly(amount)}
      </dd>
    </div>
  );
});

interface PriceLinesProps {
  price: Price;
  /** Whether to leave out amounts of 0. */
  short?: boolean;
}

/**
 * Shows a subscription's discount in one place, depending on `proBenefit`. For "service_fee" it
 * lowers the fee's row: a fee of 20 with a discount of 4 shows 16, beside a crossed-out 20. For
 * "coupon" it puts the badge on the coupon's row, because `couponDiscount` already contains it and
 * a second row would count it twice. Any other benefit gets its own row.
 */
export const PriceLines = observer(function PriceLines({ price, short = false }: PriceLinesProps) {
  const { proBenefit, proDiscount, fee } = price;
  const hasPlan = proDiscount > 0;
  const reducesFee = hasPlan && proBenefit === 'service_fee';
  // Applies to the discount, campaign, coupon and tax rows. The referral and fee rows are left out
  // at 0 even when `short` is false.
  const shows = (amount: number) => !short || amount > 0;
  return (
    <>
      <PriceLine label={t('sub_total')} amount={price.subTotal} />
      {shows(price.discount) && <PriceLine sign="−" label={t('discount')} amount={price.discount} />}
      {hasPlan && !reducesFee && proBenefit !== 'coupon' && (
        <PriceLine badge sign="−" label={t('pro_discount')} amount={proDiscount} />
      )}
      {shows(price.campaignDiscount) && (
        <PriceLine sign="−" label={t('campaign_discount')} amount={price.campaignDiscount} />
      )}
      {shows(price.couponDiscount) && (
        <PriceLine
          badge={hasPlan && proBenefit === 'coupon'}
          sign="−"
          label={t('coupon_discount')}
          amount={price.couponDiscount}
        />
      )}
      {price.referralDiscount > 0 && (
        <PriceLine sign="−" label={t('referral_discount')} amount={price.referralDiscount} />
      )}
      {shows(price.tax) && <PriceLine sign="+" label={t('vat')} amount={price.tax} />}
      {fee > 0 && (
        <PriceLine
          badge={reducesFee}
          sign="+"
          // If Morvane hasn't named this fee, show a general name.
          label={configuration().additionalChargeLabelName || t('additional_charge')}
          amount={reducesFee ? Math.max(0, fee - proDiscount) : fee}
          before={reducesFee ? fee : undefined}
        />
      )}
    </>
  );
});

/** The services in the cart. If they are booked for several days, each price is for all these days together. */
export const ServiceLines = observer(function ServiceLines({
  lines,
  days,
}: {
  lines: readonly CartModel[];
  /**
   * May be 0 while no day is chosen; the cost is then shown for one day, as in `priceOf`.
   */
  days: number;
}) {
  return lines.map((line, index) => {
    // These defaults match those in `priceOf`, so the rows add up to its subtotal: a cost of 100,
    // a quantity of 3 and 5 days give 1500 in both.
    const { id, service, quantity = 1, serviceCost = 0 } = line;
    return (
      <div key={id ?? index} className="flex items-baseline justify-between gap-4">
        <dt className="min-w-0">
          {isolated(service?.name ?? '')}{' '}
          <span className="text-hint whitespace-nowrap">× {digits(quantity)}</span>{' '}
          {days > 1 && (
            <span className="text-hint whitespace-nowrap">× {t('so_many_times', { count: days })}</span>
          )}
          <span className="text-hint text-small block">{variantOf(line)}</span>
        </dt>
        <dd dir="ltr" className="shrink-0">
          {PriceConverter.exactly(serviceCost * quantity * Math.max(1, days))}
        </dd>
      </div>
    );
  });
});

/** The total, what the wallet pays, and what is left to pay. */
export const PriceTotal = observer(function PriceTotal({ payment }: { payment: PaymentChoice }) {
  // With a total of 100 and 30 from the wallet, the rows show 100, −30 and 70 due. If the wallet
  // pays everything, `sharesOf` sets `isPartial` to false, and the row for the due amount is left
  // out.
  const { walletPart, due, isPartial } = payment.shares;
  return (
    <>
      <div className="border-line text-large mt-1 flex items-baseline justify-between gap-4 border-t pt-3 font-bold">
        <dt>{t('grand_total')}</dt>
        <dd dir="ltr">{PriceConverter.exactly(payment.total)}</dd>
      </div>
      {walletPart > 0 && <PriceLine sign="−" label={t('paid_by_wallet')} amount={walletPart} />}
      {isPartial && (
        <div className="flex items-baseline justify-between gap-4 font-medium">
          <dt>{t('due_amount')}</dt>
          <dd dir="ltr">{PriceConverter.exactly(due)}</dd>
        </div>
      )}
    </>
  );
});
