import { observer } from 'mobx-react-lite';

import { Button } from '#/ui/button';
import { CodeField } from '#/ui/fields/code-field';
import { Form } from '#/ui/fields/form';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { unpaidHint } from './confirm-status';
import { useWhileOpen } from './use-while-open';
import type { WorkBooking } from './work-booking';

/** Sends the customer a code, and opens the sheet in which the provider or serviceman enters it. */
export function sendAndAskCode(work: WorkBooking) {
  const { completion } = work;
  void completion.sendBookingOTPNotification();
  if (completion.isWrongOtp) completion.setOtp('');
  navigator.sheet(<OtpVerificationBottomSheet work={work} />, {
    title: t('otp_verification'),
    // Makes screen readers read the payment hint above the code field.
    describedBy: unpaidHint(work, 'take_cash_first') && 'cash-first',
    width: 480,
  });
}

const OtpVerificationBottomSheet = observer(function OtpVerificationBottomSheet({
  work,
}: {
  work: WorkBooking;
}) {
  const { completion } = work;
  const { otp, isWrongOtp, isStatusUpdating } = completion;
  const layer = useLayer();
  const unpaid = unpaidHint(work, 'take_cash_first');
  useWhileOpen(work);
  const submit = async () => {
    if (otp.length < 6) return;
    await completion.changeBookingStatus('completed');
    // If the user has closed the sheet meanwhile, its own error message isn't visible, so show another one.
    if (completion.isWrongOtp && !layer.open) showMessage(t('wrong_otp_number'));
  };
  return (
    <Form className="flex flex-col gap-5 px-5 pt-3 pb-5" send={submit}>
      {unpaid && (
        <p id="cash-first" className="bg-warning/16 rounded-[10px] px-3.5 py-2.5 font-medium">
          {unpaid}
        </p>
      )}
      <p className="text-hint">{t('enter_otp_number')}</p>
      <div>
        <CodeField
          label={t('otp_verification')}
          value={otp}
          onChange={(code) => completion.setOtp(code)}
          error={isWrongOtp ? t('wrong_otp_number') : undefined}
          disabled={isStatusUpdating}
          // The code is the only thing that this sheet asks for.
          // oxlint-disable-next-line jsx-a11y/no-autofocus
          autoFocus
        />
        {!isWrongOtp && (
          <p className="text-hint text-small mt-2 min-h-[1.5em] text-center">
            {!isStatusUpdating && t('collect_otp_from_customer')}
          </p>
        )}
      </div>
      <Button wide type="submit" disabled={otp.length < 6} busy={isStatusUpdating}>
        {t('submit')}
      </Button>
      <p className="text-hint -my-1.5 flex min-h-11 flex-wrap items-center justify-center gap-x-1">
        {t('did_not_get_any_OTP')}
        <Button
          small
          look="plain"
          onClick={() => completion.sendBookingOTPNotification(t('otp_resend_successfully'))}
        >
          {t('resend_it')}
        </Button>
      </p>
    </Form>
  );
});
