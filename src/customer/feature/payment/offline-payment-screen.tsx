/*
 * Guides the customer through a transfer made in another app: choose an account, copy its details,
 * pay, then type in the proof. `begin` loads the booking into an `OfflineProof`, `useDraft` holds
 * that form, and `Proof` and `Bill` draw it. News about the booking refreshes the draft, because
 * the amount can change while the customer is away. As long as the booking is open, the page's
 * address stays in storage; after sending, `goOn` chooses the next page by where the customer came
 * from.
 */
import { Check, Copy } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { BookingDetailsController } from '#/customer/feature/booking/booking-details-controller';
import type { OfflinePaymentModel, PaymentInformation } from '#/customer/feature/checkout/checkout-models';
import { showPlacedBooking, welcomeNewcomer } from '#/customer/feature/checkout/placed-booking';
import { sayBooked } from '#/customer/guards';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { copyText } from '#/platform/share';
import { unfinished } from '#/platform/unfinished';
import { DraftForm } from '#/shared/form/draft-form';
import { plainName } from '#/shared/form/string-parser';
import { useDraft } from '#/shared/form/use-draft';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { Announcement } from '#/ui/announcement';
import { Choice } from '#/ui/fields/choice';
import { TextField } from '#/ui/fields/text-field';
import { useBackPress, useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { digits, t } from '#/ui/texts';

import { begunTransferKey } from './begun-transfer';
import { beginProof, OfflineProof } from './offline-proof';

interface OfflinePaymentScreenProps {
  id: string;
  readableId?: string;
  /**
   * `checkout` and `custom-post` mean that the booking has just been made: leaving then needs a
   * confirmation, and sending ends with the result of the order. With other values, or none, the
   * page simply closes.
   */
  page?: 'checkout' | 'custom-post' | 'others' | 'booking_details';
  /**
   * Whether the wallet pays a part. `beginProof` ignores this if the booking already has partial
   * payments.
   */
  isPartial?: boolean;
  /**
   * Account to select at first. Without it the form takes the one stored in the booking, or else
   * the first in the list.
   */
  offlineId?: string;
  newUserPhone?: string;
  saved?: number;
}

/**
 * Name of a form field or an account detail, such as "Account number". Morvane's staff writes it in only one
 * language, so `lang` says whether it is English or Bengali.
 */
const PlainName = ({ name = '' }: { name: string | undefined }) => (
  <span lang={/^[\w ]+$/.test(name) ? 'en' : 'bn'}>{plainName(name.toLowerCase())}</span>
);

const askToLeave = async (bookingId: string) => {
  const leaves = await confirm({
    title: t('incomplete_offline_payment'),
    picture: Images.warning,
    description: t('are_you_go_back_incomplete_offline_payment'),
    yes: t('yes_go_back'),
    no: t('stay_here'),
  });
  if (!leaves) return;
  find(BookingDetailsController).paidLater = bookingId;
  // Replaces the whole stack instead of closing one page, so that no page of the order just made
  // stays open underneath.
  navigator.replaceAll('/');
};

/** Page for a transfer outside the app: shows the account, and asks for the proof of payment. */
export default observer(function OfflinePaymentScreen(props: OfflinePaymentScreenProps) {
  const { id, readableId, page, isPartial = false, offlineId, newUserPhone, saved } = props;
  const layer = useLayer();
  /**
   * Loads the booking for the form. This runs again before the details of the money transfer are sent: if the
   * amount has changed by then, nothing is sent.
   */
  const begin = async () => {
    const proof = await beginProof(id, offlineId, isPartial);
    // Read `draft` only after the `await`. It is declared further down, so it wouldn't be
    // initialized yet if `useDraft` called `begin` at once.
    const shown = draft.form.value;
    // At the first load there is no form to update. A paid booking (null) or a failed load is also
    // passed on as it is.
    if (!shown || !(proof instanceof OfflineProof)) return proof;
    // `amount` is computed from `payment`, so it must be read before the next line replaces the
    // payment.
    const { amount } = shown;
    // Updates the form on the screen instead of swapping it, which keeps the chosen account and
    // the typed texts.
    shown.payment = proof.payment;
    // Example: the page shows 500 and the booking now costs 650. Pressing the button gives the
    // message and undefined, so nothing is sent, but the form already has the new payment. A
    // second press compares 650 with 650 and goes through. A canceled booking is passed on without
    // the message about the price.
    if (!draft.busy || proof.isCanceled || proof.amount === amount) return proof;
    showMessage(t('price_changed_look_again'), { type: 'info' });
    return undefined;
  };
  const draft = useDraft(`payment of ${id}`, begin, { edits: true });
  // News that names no booking counts as news about this one, because `bookingId` defaults to
  // `id`.
  useFresh(
    () => draft.follow(),
    ['booking'],
    ({ bookingId = id }) => bookingId === id,
  );
  // While the booking is still loading there is no form value, so it counts as open and a new
  // booking is already protected against leaving.
  const isOpen = !draft.isGone && !draft.form.value?.isCanceled;
  const isNew = isOpen && (page === 'checkout' || page === 'custom-post');
  // Ask before the customer closes this page without paying for the new booking.
  useBackPress(() => {
    if (isNew && !draft.busy) void askToLeave(id);
    // Returning true keeps the page open. During sending it stays without a question, so that the
    // answer to the request isn't missed.
    return isNew || draft.busy;
  });

  useEffect(() => {
    if (isOpen && layer.address) unfinished.keep(begunTransferKey, layer.address);
    else unfinished.forget(begunTransferKey);
    // This cleanup also runs when a dependency changes or the page is unmounted while its layer is
    // still open. The address must survive that, so it is forgotten only once the layer is closed.
    return () => {
      if (!layer.open) unfinished.forget(begunTransferKey);
    };
  }, [isOpen, layer, layer.address]);

  const goOn = () => {
    // Check this first: a new booking that was canceled meanwhile must not end on the page for a
    // successful order.
    if (draft.form.value?.isCanceled) layer.close();
    else if (page === 'checkout') {
      showPlacedBooking({ bookingId: id, readableId, saved });
      // This page gets no login token, so undefined is passed in its place.
      if (newUserPhone) void welcomeNewcomer(newUserPhone, undefined);
    } else if (page === 'custom-post') {
      sayBooked(pages.orderCompleted({ flag: 'success' }));
    } else layer.close();
  };

  return (
    <Screen bare title={t('offline_payment')}>
      <DraftForm
        draft={draft}
        send={(proof) => proof.send()}
        leave={goOn}
        button={t('i_have_paid')}
        canStartOver={draft.form.value?.isTransferReported ?? false}
        isComplete={({ isComplete }) => isComplete}
        gone={<EmptyView title={t('your_payment_confirm_successfully')} />}
      >
        {(proof, checked) => <Proof proof={proof} checked={checked} />}
      </DraftForm>
    </Screen>
  );
});

const Proof = observer(function Proof({ proof, checked }: { proof: OfflineProof; checked: boolean }) {
  const { method } = proof;
  // Without an account there are no fields. `isComplete` is false in that case too, so the empty
  // form doesn't count as ready.
  const fields = method?.customerInformation ?? [];
  return (
    <>
      <Bill proof={proof} />
      {method ? (
        <section className="card grid gap-5 p-4">
          <Choice
            look="cards"
            label={t('pay_on_this_account')}
            value={method.id}
            onChange={(chosen) => proof.write({ chosen })}
            options={proof.payment.methods.map(({ id = '', methodName = '' }) => ({
              value: id,
              label: methodName,
            }))}
          />
          {!proof.isCanceled && <BillInfoWidget method={method} />}
        </section>
      ) : (
        <p className="text-danger text-center">{t('no_offline_payment_method_available')}</p>
      )}
      {fields.length > 0 && (
        <section className="card p-4">
          <h2 className="text-large mb-3 font-bold">{t('payment_info')}</h2>
          <div className="tablet:grid-cols-2 grid items-start gap-4">
            {fields.map((field) => (
              <TextField
                key={`${method?.id} ${field.fieldName}`}
                label={<PlainName name={field.fieldName} />}
                placeholder={plainName(field.placeholder)}
                hint={field.paymentNote}
                starred={field.isRequired ?? false}
                value={proof.textOf(field)}
                onChange={(text) => proof.type(field, text)}
                error={checked ? proof.problemOf(field) : undefined}
              />
            ))}
          </div>
        </section>
      )}
    </>
  );
});

/** The amount to transfer, or a message that the booking is canceled. */
const Bill = observer(function Bill({ proof }: { proof: OfflineProof }) {
  // `cashDue` is above 0 only after the transfer was reported: if 800 is left to pay and the
  // transfer covers 500, the remaining 300 is shown as cash.
  const { amount, firstAmount, cashDue, isTransferReported, isCanceled, payment } = proof;
  // `firstAmount` is fixed when the form is created, while `amount` follows the booking. The
  // visible line with the old sum appears only if the two differ.
  const before = t('amount_was_before', { amount: PriceConverter.exactly(firstAmount) });
  return (
    <div className="text-center">
      <Announcement of={isCanceled ? 'canceled' : String(amount)}>
        {isCanceled ? t('now_canceled') : before}
      </Announcement>
      {isCanceled ? (
        <>
          <h2 className="text-large font-bold">{t('now_canceled')}</h2>
          <p className="text-danger">{t('canceled_send_nothing')}</p>
        </>
      ) : (
        <>
          <p className="font-medium">
            {t('booking')} #{digits(payment.booking.readableId ?? '')}
          </p>
          <p className="text-hint">
            {t(isTransferReported ? 'sum_of_this_transfer' : 'pay_your_bill_using_the_info')}
          </p>
          <strong dir="ltr" className="text-over-large">
            {PriceConverter.exactly(amount)}
          </strong>
          {amount !== firstAmount && <p className="text-danger">{before}</p>}
          {cashDue > 0 && (
            <p className="text-hint">
              {t('amount_due')} ({t('cash_after_service')}): {PriceConverter.exactly(cashDue)}
            </p>
          )}
        </>
      )}
    </div>
  );
});

/** Details of the account that receives the money transfer, each with a button to copy it. */
const BillInfoWidget = observer(function BillInfoWidget({ method }: { method: OfflinePaymentModel }) {
  return (
    <ul className="bg-soft grid gap-1 rounded-xl px-4 py-2">
      {method.paymentInformation?.map((line) => (
        <BillLine key={line.title} line={line} />
      ))}
    </ul>
  );
});

const BillLine = observer(function BillLine({ line: { title, data = '' } }: { line: PaymentInformation }) {
  const [copied, setCopied] = useState(false);
  const copy = async () => {
    // The check mark appears only if `copyText` reports success, so the customer doesn't paste
    // something old into the payment app.
    if (await copyText(data)) setCopied(true);
  };
  return (
    <li className="flex min-h-11 items-center gap-3">
      <div className="min-w-0 flex-1 wrap-anywhere">
        <p className="text-hint text-small">
          <PlainName name={title} />
        </p>
        <p className="font-medium">{data}</p>
      </div>
      <button
        type="button"
        aria-label={`${t('copy')}: ${plainName(title?.toLowerCase())}`}
        className="icon-button text-hint size-11"
        onClick={() => void copy()}
      >
        {copied ? <Check size={18} className="text-accent" /> : <Copy size={18} />}
      </button>
      <Announcement of={String(copied)}>{t('referral_code_copied')}</Announcement>
    </li>
  );
});
