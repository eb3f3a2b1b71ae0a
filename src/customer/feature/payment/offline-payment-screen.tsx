import { Check, Copy } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { BookingDetailsRepo } from '#/customer/feature/booking/booking-details-repo';
import type {
  CustomerInformation,
  OfflinePaymentModel,
  PaymentInformation,
} from '#/customer/feature/checkout/checkout-models';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { showPlacedBooking, welcomeNewcomer } from '#/customer/feature/checkout/placed-booking';
import { sayBooked } from '#/customer/guards';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask, Refusal } from '#/shared/api/ask';
import { Loaded } from '#/shared/api/loaded';
import { BookingDetailsContent, type BookingOfflinePayment } from '#/shared/booking/booking-model';
import { capitalised } from '#/shared/form/string-parser';
import { PriceConverter } from '#/shared/money/price-converter';
import { news } from '#/shared/news/news';
import { Button } from '#/ui/button';
import { Choice } from '#/ui/choice';
import { confirm } from '#/ui/confirm';
import { focusFirstError } from '#/ui/focus-first-error';
import { useBackPress, useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { OfflineMethods } from './offline-methods';

interface OfflinePaymentScreenProps {
  id: string;
  readableId?: string;
  amount: number;
  page?: 'checkout' | 'custom-post' | 'others' | 'booking_details';
  isPartial?: boolean;
  offlineId?: string;
  offline?: readonly BookingOfflinePayment[];
  newUserPhone?: string;
  saved?: number;
}

/** "sender_number" as people read it. */
const plainName = (name = '') => capitalised(name.replaceAll('_', ' ').toLowerCase());

async function proofOf(bookingId: string) {
  const answer = await find(BookingDetailsRepo).getBookingDetails(bookingId);
  return BookingDetailsContent.fromJson(answer.content).bookingOfflinePayment ?? [];
}

/** Whether the wallet has paid its part, as it has when only the answer to that got lost; undefined while nobody knows. */
async function walletHasPaid(bookingId: string) {
  const booking = await ask(
    find(BookingDetailsRepo).getBookingDetails(bookingId),
    BookingDetailsContent.read,
  );
  if (booking instanceof Refusal) return undefined;
  return (booking.bookingPartialPayments ?? []).length > 0;
}

/** Tells into which account to pay outside the app, and asks for what proves it. */
export default observer(function OfflinePaymentScreen(props: OfflinePaymentScreenProps) {
  const { id, readableId, amount, page, isPartial = false, offlineId, newUserPhone, saved } = props;
  const layer = useLayer();
  const methods = find(OfflineMethods);
  const form = useRef<HTMLFormElement>(null);
  const [chosen, setChosen] = useState(offlineId);
  // Of each account by itself: who looks at another one finds everything again.
  const [typed, setTyped] = useState<Readonly<Record<string, Readonly<Record<string, string>>>>>({});
  const [offline, setOffline] = useState(props.offline);
  const [busy, setBusy] = useState(false);
  const [tried, setTried] = useState(false);
  useEffect(() => void methods.getOfflinePaymentMethod(), [methods]);
  useEffect(() => {
    // After a reload only the booking knows what was told before.
    if (page === 'booking_details' && !offline) void proofOf(id).then(setOffline);
  }, [page, offline, id]);

  const isNew = page === 'checkout' || page === 'custom-post';
  const method = methods.list.value?.find((one) => one.id === chosen) ?? methods.list.value?.[0];
  const fields = method?.customerInformation ?? [];
  const valueOf = ({ fieldName = '' }: CustomerInformation) =>
    typed[method?.id ?? '']?.[fieldName] ??
    (method?.id === offlineId ? offline?.find(({ key }) => key === fieldName)?.value : undefined) ??
    '';
  const problemOf = (field: CustomerInformation) =>
    field.isRequired && !valueOf(field).trim() ? t('this_field_can_not_empty') : undefined;

  const askToLeave = async () => {
    const leaves = await confirm({
      title: t('incomplete_offline_payment'),
      picture: Images.warning,
      description: t('are_you_go_back_incomplete_offline_payment'),
      yes: t('yes_go_back'),
      no: t('stay_here'),
    });
    if (leaves) navigator.replaceAll('/');
  };
  // A booking that was just made still waits for its money.
  useBackPress(() => {
    if (isNew && !busy) void askToLeave();
    return isNew || busy;
  });

  const goOn = () => {
    if (page === 'checkout') {
      showPlacedBooking({ bookingId: id, readableId, saved });
      if (newUserPhone) void welcomeNewcomer(newUserPhone, undefined);
    } else if (page === 'custom-post') {
      sayBooked(pages.orderCompleted({ flag: 'success' }));
    } else {
      news.tell('booking', { bookingId: id });
      if (navigator.canGoBack) layer.close();
      else navigator.replaceAll('/');
    }
  };

  const submit = async () => {
    setTried(true);
    if (!method?.id) return undefined;
    if (fields.some(problemOf)) return focusFirstError(form.current);
    setBusy(true);
    const isPaidInPart = isPartial && (await walletHasPaid(id));
    if (isPaidInPart === undefined) {
      setBusy(false);
      return showMessage(t('connection_to_api_server_failed'));
    }
    const values = Object.fromEntries(fields.map((field) => [field.fieldName ?? '', valueOf(field).trim()]));
    const answer = await find(CheckoutRepo).submitOfflinePaymentData({
      bookingId: id,
      methodId: method.id,
      values,
      isPartial: isPartial && !isPaidInPart,
    });
    setBusy(false);
    if (!succeeded(answer)) return ApiChecker.checkApi(answer);
    if (isPartial) news.tell('wallet', {});
    showMessage(t('now_wait_for_your_payment_to_be_verified'), { type: 'success', seconds: 4 });
    return goOn();
  };

  return (
    <Screen
      title={t('offline_payment')}
      footer={
        <Button wide busy={busy} disabled={!method} onClick={() => void submit()}>
          {t('i_have_paid')}
        </Button>
      }
    >
      <div className="mb-5 text-center">
        <p className="text-hint">{t('pay_your_bill_using_the_info')}</p>
        <strong dir="ltr" className="text-over-large">
          {PriceConverter.inFull(amount)}
        </strong>
      </div>
      <Loaded load={methods.list}>
        {(list) =>
          list.length === 0 ? (
            <p className="text-danger text-center">{t('no_offline_payment_method_available')}</p>
          ) : (
            <form
              ref={form}
              noValidate
              className="grid gap-6"
              onSubmit={(event) => {
                event.preventDefault();
                void submit();
              }}
            >
              <Choice
                look="cards"
                label={t('pay_on_this_account')}
                value={method?.id}
                onChange={(next) => {
                  setChosen(next);
                  setTried(false);
                }}
                options={list.map((one) => ({ value: one.id ?? '', label: one.methodName ?? '' }))}
              />
              {method && <BillInfoWidget method={method} />}
              {fields.length > 0 && (
                <section>
                  <h2 className="text-large mb-3 font-bold">{t('payment_info')}</h2>
                  <div className="tablet:grid-cols-2 grid items-start gap-4">
                    {fields.map((field) => {
                      const { fieldName = '', placeholder, paymentNote } = field;
                      return (
                        <TextField
                          key={`${method?.id} ${fieldName}`}
                          label={plainName(fieldName)}
                          placeholder={placeholder}
                          hint={paymentNote}
                          starred={field.isRequired ?? false}
                          value={valueOf(field)}
                          onChange={(text) =>
                            setTyped({
                              ...typed,
                              [method?.id ?? '']: { ...typed[method?.id ?? ''], [fieldName]: text },
                            })
                          }
                          error={tried ? problemOf(field) : undefined}
                        />
                      );
                    })}
                  </div>
                </section>
              )}
            </form>
          )
        }
      </Loaded>
    </Screen>
  );
});

/** The account, line by line; a tap copies a number. */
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
    await window.navigator.clipboard.writeText(data);
    setCopied(true);
  };
  return (
    <li className="flex min-h-11 items-center gap-3">
      <div className="min-w-0 flex-1 wrap-anywhere">
        <p className="text-hint text-small">{plainName(title)}</p>
        <p className="font-medium">{data}</p>
      </div>
      <button
        type="button"
        aria-label={`${t('copy')}: ${plainName(title)}`}
        className="icon-button text-hint size-11"
        onClick={() => void copy().catch(() => {})}
      >
        {copied ? <Check size={18} className="text-accent" /> : <Copy size={18} />}
      </button>
    </li>
  );
});
