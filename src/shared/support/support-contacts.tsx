/*
 * Shows the ways to reach support, taken from the server's configuration. Each contact that is set
 * becomes a card that starts a phone call or an email when pressed. The cards share one layout
 * component, which knows nothing about the kind of contact and just runs the action it is given.
 */
import { Mail, Phone } from 'lucide-react';
import type { LucideIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { openOutside } from '#/platform/links';
import { SharedImages } from '#/shared/images/pictures';
import { call } from '#/shared/phone/call';
import { phoneText } from '#/shared/phone/phone-text';
import { configuration } from '#/shared/side/side';
import { t } from '#/ui/texts';

export const SupportContacts = observer(function SupportContacts() {
  // Either value may be missing, and its card is then left out. With neither, only the picture and
  // the texts remain.
  const { businessPhone, businessEmail } = configuration();
  return (
    <div className="flex flex-col items-center py-4 text-center">
      <img src={SharedImages.helpAndSupport} alt="" width={190} height={166} />
      <h2 className="text-extra-large mt-5 font-bold text-balance">{t('contact_for_support')}</h2>
      <p className="text-hint mt-1.5 max-w-md text-pretty">{t('we_are_here_to_help_contact_our_support')}</p>
      <div className="tablet:grid-cols-2 mt-7 grid w-full max-w-3xl gap-3">
        {businessPhone && (
          <SupportContactCard
            icon={Phone}
            title={t('call_our_customer_support')}
            subtitle={t('contact_us_through_our_customer_care_number')}
            value={phoneText(businessPhone)}
            onClick={() => call(businessPhone)}
          />
        )}
        {businessEmail && (
          <SupportContactCard
            icon={Mail}
            title={t('send_us_email_through')}
            subtitle={t('typically_the_support_team_send_you_any_feedback')}
            value={businessEmail}
            onClick={() => openOutside(`mailto:${businessEmail}`)}
          />
        )}
      </div>
    </div>
  );
});

interface SupportContactCardProps {
  icon: LucideIcon;
  title: string;
  subtitle: string;
  /**
   * Text to display only. For a phone number it is formatted by `phoneText`, whereas `onClick`
   * calls the number as configured, so the format can change without affecting the call.
   */
  value: string;
  onClick: () => void;
}

/**
 * `icon` is renamed to `Icon` because JSX treats a lowercase tag as an HTML element. The icon is
 * hidden from screen readers, since the title already says what the card does.
 */
function SupportContactCard({ icon: Icon, title, subtitle, value, onClick }: SupportContactCardProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="card hover:bg-hover flex items-center gap-4 px-4 py-4 text-start"
    >
      <span className="bg-accent/12 text-accent grid size-12 shrink-0 place-items-center rounded-full">
        <Icon size={22} aria-hidden />
      </span>
      <span className="min-w-0">
        <span className="block font-medium">{title}</span>
        <span className="text-hint text-small block">{subtitle}</span>
        <span className="text-brand mt-1 block font-bold break-all">{value}</span>
      </span>
    </button>
  );
}
