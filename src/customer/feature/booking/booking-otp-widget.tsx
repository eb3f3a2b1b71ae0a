import { KeyRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { t } from '#/ui/texts';

import { keptCodes } from './kept-codes';

interface BookingOtpProps {
  booking: BookingDetailsContent;
  isOffline: boolean;
}

/** The code that ends the work. In Western digits: that is how it is typed. */
export const BookingOtpWidget = observer(function BookingOtpWidget({
  booking: { id = '', bookingOtp },
  isOffline,
}: BookingOtpProps) {
  const [kept, setKept] = useState<string>();
  useEffect(() => {
    const done = bookingOtp ? keptCodes.keep(id, bookingOtp) : keptCodes.read(id).then(setKept);
    done.catch((error: unknown) => console.debug('Code of a booking:', error));
  }, [id, bookingOtp]);
  const code = bookingOtp ?? kept ?? '';
  return (
    <section className="card tinted flex flex-wrap items-center gap-4 p-4 [--tint:var(--accent)]">
      <KeyRound size={24} aria-hidden className="text-accent shrink-0" />
      <div className="min-w-[8rem] flex-1">
        <h2 className="font-bold">{t('otp_verification_code')}</h2>
        <p className="text-small">{t(code || !isOffline ? 'otp_for_whom' : 'otp_needs_network')}</p>
      </div>
      <output aria-label={t('your_otp_is')} className="text-over-large font-bold tracking-[0.12em]">
        {/* Read out digit by digit. */}
        <span role="img" aria-label={code.split('').join(' ')}>
          {code}
        </span>
      </output>
    </section>
  );
});
