import { observer } from 'mobx-react-lite';

import { Button } from '#/ui/button';
import { CodeField } from '#/ui/code-field';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { Spinner } from '#/ui/spinner';
import { t } from '#/ui/texts';

import { useWhileOpen } from './use-while-open';
import type { WorkBooking } from './work-booking';

/** Sends the customer the code, and takes it from who does the job. */
export function askForCode(work: WorkBooking) {
  void work.completion.sendBookingOTPNotification();
  navigator.sheet(<OtpVerificationBottomSheet work={work} />, { title: t('otp_verification'), width: 480 });
}

const OtpVerificationBottomSheet = observer(function OtpVerificationBottomSheet({
  work,
}: {
  work: WorkBooking;
}) {
  const { completion } = work;
  const { otp, isWrongOtp, isStatusUpdating, isOtpSending } = completion;
  const layer = useLayer();
  useWhileOpen(work);
  const submit = async () => {
    await completion.changeBookingStatus('completed');
    // Who has closed the sheet meanwhile would never know.
    if (completion.isWrongOtp && !layer.open) showMessage(t('wrong_otp_number'));
  };
  const resend = async () => {
    if (await completion.sendBookingOTPNotification())
      showMessage(t('otp_resend_successfully'), { type: 'success' });
  };
  return (
    <form
      className="flex flex-col gap-5 px-5 pt-1 pb-5"
      onSubmit={(event) => {
        event.preventDefault();
        if (otp.length === 6) void submit();
      }}
    >
      <p className="text-hint">{t('enter_otp_number')}</p>
      <div>
        <CodeField
          label={t('otp_verification')}
          value={otp}
          onChange={(code) => completion.setOtp(code)}
          error={isWrongOtp ? t('wrong_otp_number') : undefined}
          disabled={isStatusUpdating}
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
        {isOtpSending ? (
          <Spinner size={18} className="mx-4" />
        ) : (
          <Button small look="plain" onClick={() => void resend()}>
            {t('resend_it')}
          </Button>
        )}
      </p>
    </form>
  );
});
