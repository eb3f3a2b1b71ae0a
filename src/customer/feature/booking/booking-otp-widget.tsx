import { KeyRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

/**
 * Shows the code that the serviceman has to type when the work is done. Its digits stay Western in Bengali
 * too.
 */
export const BookingOtpWidget = observer(function BookingOtpWidget({
  code = '',
}: {
  code?: string | undefined;
}) {
  return (
    <section className="card tinted flex flex-wrap items-center gap-4 p-4 [--tint:var(--accent)]">
      <KeyRound size={24} aria-hidden className="text-accent shrink-0" />
      <div className="min-w-[8rem] flex-1">
        <h2 className="font-bold">{t('otp_verification_code')}</h2>
        <p className="text-small">{t('otp_for_whom')}</p>
      </div>
      <output aria-label={t('your_otp_is')} className="text-over-large font-bold tracking-[0.12em]">
        {/* The spaces make screen readers read the code digit by digit. */}
        <span role="img" aria-label={code.split('').join(' ')}>
          {code}
        </span>
      </output>
    </section>
  );
});
