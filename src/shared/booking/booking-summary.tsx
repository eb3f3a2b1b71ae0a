/*
 * Shows what a booking costs and how it is paid, from the single services down to the amount still
 * due. The rows don't feed into each other: the totals come from the booking or from the functions
 * in `money`, so a hidden or merged row never changes the total. `Total` hands a booking with
 * visits over to `SeriesTotal` and otherwise splits the payments into parts, transfers and a rest.
 * Several rows depend on the role of the user, because customers and providers see discounts and
 * refunds differently.
 */
import { Wallet } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { ProBadge } from '#/shared/money/pro-badge';
import { configuration, side } from '#/shared/side/side';
import { digits, t, times } from '#/ui/texts';

import { AmountLine } from './amount-line';
import type { BookingDetailsContent, PartialPayment } from './booking-model';
import { openEditHistory } from './edit-history';
import { isApproved } from './extra-model';
import { costOf, paymentsOf, seriesPaymentsOf, servicesAloneOf, transferOf } from './money';
import { methodName } from './payment-method';
import { BookingHelper } from './repeat-figures';
import { ServiceLines } from './service-lines';

interface BookingProps {
  booking: BookingDetailsContent;
}

const list = 'flex flex-col gap-2';

/** Bill of a booking, or of one visit of a repeated booking: services, discounts, total and payments. */
export const BookingSummeryWidget = observer(function BookingSummeryWidget({ booking }: BookingProps) {
  return (
    <section className="card p-4">
      <h2 className="text-large mb-3 font-bold">{t('booking_summery')}</h2>
      <div className="divide-line divide-y *:not-first:pt-3 *:not-last:pb-3">
        <dl className={list}>
          <ServiceLines lines={booking.detail} />
        </dl>
        <dl className={list}>
          <Reckoning booking={booking} />
        </dl>
        <Total booking={booking} />
      </div>
    </section>
  );
});

/** Rows between the price of the services and the total: discounts, VAT, fees and extras. */
const Reckoning = observer(function Reckoning({ booking }: BookingProps) {
  const { proBenefitType, proDiscountAmount = 0, totalReferralDiscountAmount = 0, extraFee = 0 } = booking;
  const { totalDiscountAmount = 0, totalCampaignDiscountAmount = 0, extras = [] } = booking;
  // Without an amount above 0 the benefit is ignored, even if its type is set. A "discount" gets a
  // row of its own, while "coupon" and "service_fee" only put a badge on the row that already
  // holds the benefit.
  const pro = proDiscountAmount > 0 ? proBenefitType : undefined;
  // Only customers see the campaign's discount in a line of its own. For others it is part of the service
  // discount.
  const isCustomer = side().role === 'customer';
  // With a service discount of 100 and a campaign discount of 40, a customer sees rows of 100 and
  // 40, and a provider sees one row of 140. The condition here and the one on the campaign row
  // must stay opposites, or the 40 would be shown twice or not at all.
  const discount = totalDiscountAmount + (isCustomer ? 0 : totalCampaignDiscountAmount);
  // Extras that aren't approved are left out of the bill, and without approved ones the heading
  // goes too.
  const approved = extras.filter(isApproved);
  // Service discount, coupon and VAT are shown even if they are 0. The referral discount and the
  // platform fee appear only above 0.
  return (
    <>
      <SubTotal booking={booking} />
      <AmountLine sign="−" label={t('service_discount')} amount={discount} />
      {pro === 'discount' && <AmountLine sign="−" label={t('pro_discount')} amount={proDiscountAmount} />}
      <AmountLine
        sign="−"
        label={
          <>
            {t('coupon_discount')} {pro === 'coupon' && <ProBadge />}
          </>
        }
        amount={booking.totalCouponDiscountAmount}
      />
      {isCustomer && (
        <AmountLine sign="−" label={t('campaign_discount')} amount={totalCampaignDiscountAmount} />
      )}
      {totalReferralDiscountAmount > 0 && (
        <AmountLine sign="−" label={t('referral_discount')} amount={totalReferralDiscountAmount} />
      )}
      <AmountLine sign="+" label={t('service_vat')} amount={booking.totalTaxAmount} />
      {extraFee > 0 && (
        <AmountLine
          sign="+"
          // If Morvane's staff hasn't named this platform fee, it gets a general name.
          label={
            <>
              {configuration().additionalChargeLabelName || t('additional_charge')}{' '}
              {pro === 'service_fee' && <ProBadge />}
            </>
          }
          amount={extraFee}
        />
      )}
      {approved.length > 0 && (
        <div className="mt-1 font-medium">
          <dt>{t('extras_title')}</dt>
          <dd className="sr-only">{digits(approved.length)}</dd>
        </div>
      )}
      {approved.map(({ id, name, quantity, total }) => (
        <AmountLine key={id} sign="+" label={times(name, quantity)} amount={total} />
      ))}
    </>
  );
});

/**
 * Price of the services alone. For a repeated booking, the price of all its visits; if it was edited, the
 * original and the updated price in two rows.
 */
const SubTotal = observer(function SubTotal({ booking }: BookingProps) {
  const { totalCount: days, repeatHistory = [] } = booking;
  const cost = BookingHelper.getSubTotalCost(booking);
  // Stops here for a missing count as well as for 0, so a single booking gets one plain row and is
  // never multiplied by 0.
  if (!days) return <AmountLine label={t('sub_total')} amount={cost} />;
  const isEdited = repeatHistory.length > 0;
  // `cost` is for one visit. At 500 and 4 visits the label names the 4 times and the row shows
  // 2000. After an edit this row stays as the initial price, and the updated one comes from
  // `servicesAloneOf`, since a product can't express visits with different prices.
  const first = `${t(isEdited ? 'initial_sub_total' : 'sub_total')} × ${t('so_many_times', { count: days })}`;
  return (
    <>
      <AmountLine label={first} amount={cost * days} />
      {isEdited && (
        <AmountLine
          label={
            <>
              {t('updated_sub_total')}{' '}
              <button type="button" className="link" onClick={() => openEditHistory(booking)}>
                {t('what_changed')}
              </button>
            </>
          }
          amount={servicesAloneOf(booking)}
        />
      )}
    </>
  );
});

/** Total of a booking, and how much of it is paid. */
const Total = observer(function Total({ booking }: BookingProps) {
  const { paymentMethod = '', repeats = [], totalBookingAmount = 0 } = booking;
  // The payments of a series are counted per visit, so nothing below applies to it. The check
  // looks at `repeats`, not at `isRepeated`, which is also true for a single visit; a visit
  // without `repeats` gets the normal bill.
  if (repeats.length > 0) return <SeriesTotal booking={booking} />;
  const { parts, paid, sent, rest, refund, refundToCome, isRestPaid } = paymentsOf(booking);
  // Without partial payments, a wallet booking has no entry that could be listed, so it gets a row
  // made from `paid`. If `parts` has entries, they show the wallet's share themselves, and a
  // second row would count it twice.
  const isFromWallet = parts.length === 0 && paymentMethod === 'wallet_payment';
  const way = wayOfRest(booking);
  const isCustomer = side().role === 'customer';
  // Refunds are negative here. With a `refund` of −30 and a `refundToCome` of −20, the customer
  // sees one row of −50, covering what was paid back and what is still to come.
  const back = refund + refundToCome;
  const { isGuest, bookingStatus } = booking;
  // Others see the refund as a positive amount and without the part still to come: a `refund` of
  // −30 gives 30. For a cancelled booking of a customer with an account it is all that was paid,
  // so 120 paid gives 120. A guest's cancelled booking still uses `refund`.
  const refunded = bookingStatus === 'canceled' && !isGuest ? paid : -refund;
  // The framed box appears only if at least one of its rows has something to show. The rest is
  // labelled as paid only if `isRestPaid` holds and it was due in cash; otherwise it counts as
  // due.
  return (
    <div>
      <dl className={list}>
        {isCustomer && back < 0 && <AmountLine label={t('refund_amount')} amount={back} />}
        <AmountLine strong label={t('grand_total')} amount={totalBookingAmount} />
        {/* Tells providers what was refunded, so that they don't refund it again. */}
        {!isCustomer && refunded > 0 && (
          <AmountLine label={t(isGuest ? 'refund_amount' : 'refunded_by_morvane')} amount={refunded} />
        )}
      </dl>
      {(parts.length > 0 || isFromWallet || sent > 0 || rest > 0) && (
        <div className="border-brand/40 bg-accent/5 mt-3 rounded-lg border border-dashed p-3">
          {isFromWallet && (
            <p className="text-brand text-small mb-2 font-medium">
              {t(
                paid < totalBookingAmount
                  ? 'has_been_paid_by_customer'
                  : 'total_order_amount_has_been_paid_by_customer',
              )}
            </p>
          )}
          <dl className={list}>
            {isFromWallet && <AmountLine label={<ByWallet text={t('via_wallet')} />} amount={paid} />}
            {parts.map((part, index) => (
              <AmountLine
                key={part.id ?? index}
                label={<ByWallet text={partLabel(part, paymentMethod)} />}
                amount={part.paidAmount}
              />
            ))}
            {sent > 0 && <AmountLine label={t('transfer_being_checked')} amount={sent} />}
            {rest > 0 && (
              <AmountLine
                strong
                label={`${t(isRestPaid && way === 'cash_after_service' ? 'paid_amount' : 'amount_due')} (${t(way)})`}
                amount={rest}
              />
            )}
          </dl>
        </div>
      )}
    </div>
  );
});

/** Total of all visits of a repeated booking, and how much of it is paid or cancelled. */
const SeriesTotal = observer(function SeriesTotal({ booking }: BookingProps) {
  // The row for cancelled visits is left out once the whole series is cancelled. The amount due
  // appears only after at least one visit is paid, as until then nothing sets it apart from the
  // grand total.
  const { paid, canceled, due } = seriesPaymentsOf(booking);
  return (
    <dl className={list}>
      {canceled.count > 0 && booking.bookingStatus !== 'canceled' && (
        <AmountLine
          sign="−"
          label={t('canceled_for_dates', { count: canceled.count })}
          amount={canceled.amount}
        />
      )}
      <AmountLine strong label={t('grand_total')} amount={costOf(booking)} />
      {paid.count > 0 && (
        <AmountLine label={t('paid_for_dates', { count: paid.count })} amount={paid.amount} />
      )}
      {paid.count > 0 && due > 0 && <AmountLine strong label={t('amount_due')} amount={due} />}
    </dl>
  );
});

/**
 * Takes finished text, so the caller translates it.
 */
const ByWallet = ({ text }: { text: string }) => (
  <span className="flex items-center gap-2">
    <Wallet size={16} aria-hidden className="text-accent shrink-0" />
    {text}
  </span>
);

/**
 * Returns the payment method for what is left to pay: cash, unless the customer still has to make a money
 * transfer.
 */
function wayOfRest(booking: BookingDetailsContent) {
  const { paymentMethod, isPaid } = booking;
  // Cash applies in three cases: another payment method, a booking that is already paid, or a
  // transfer the customer has already reported. A rest that remains in the last two cases, for
  // example after extra work, is therefore labelled as cash and not as a second transfer.
  if (paymentMethod !== 'offline_payment' || isPaid || transferOf(booking) > 0) return 'cash_after_service';
  // Reached only while the transfer is still to be made. Both values are text keys, which `Total`
  // translates: the customer's own differs from the one for the other roles.
  return side().role === 'customer' ? 'pay_offline' : 'offline_payment';
}

/**
 * `method` is the payment method of the whole booking. It is needed because a part paid digitally
 * only says "digital" and not which service was used.
 */
function partLabel({ paidWith = '' }: PartialPayment, method: string) {
  if (paidWith === 'cash_after_service') return `${t('paid_amount')} (${t('cash_after_service')})`;
  // Covers the wallet and also a part without `paidWith`, which arrives here as an empty string.
  // Only "digital" goes on to the last line, where the booking's own method gives the name.
  if (paidWith !== 'digital') return t('paid_with', { method: methodName(paidWith) });
  return method === 'offline_payment' ? t('offline_payment') : t('paid_with', { method: methodName(method) });
}
