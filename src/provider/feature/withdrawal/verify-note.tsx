import { ShieldCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

/** Reminder to check the account number, since money sent to a wrong one is lost. */
export const VerifyNote = observer(function VerifyNote() {
  return (
    <p className="text-hint flex items-start gap-2.5">
      <ShieldCheck size={20} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
      {t('verify_payment_info_warning')}
    </p>
  );
});
