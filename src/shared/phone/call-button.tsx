/*
 * Draws a button that hands its phone text to `call`, either outlined with a label or as a round
 * icon, and nothing if the text doesn't count as a phone number.
 */
import { Phone } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

import { call, isPhone } from './call';

interface CallButtonProps {
  phone: string | undefined;
  /** Whether the button is a round icon without text. */
  round?: boolean;
  /** Name of the person to call, for screen readers. */
  name?: string | undefined;
}

export const CallButton = observer(function CallButton({ phone = '', round = false, name }: CallButtonProps) {
  // A missing `phone` is an empty text by now. It contains no digit, so it draws nothing, just
  // like a text with an "@".
  if (!isPhone(phone)) return null;
  if (!round) {
    return (
      <Button look="outlined" icon={<Phone size={18} aria-hidden />} onClick={() => call(phone)}>
        {t('mv_call')}
      </Button>
    );
  }
  return (
    <button
      type="button"
      aria-label={name ? `${t('mv_call')}: ${name}` : t('mv_call')}
      onClick={() => call(phone)}
      className="bg-accent/12 text-accent grid size-11 shrink-0 place-items-center rounded-full"
    >
      <Phone size={20} aria-hidden />
    </button>
  );
});
