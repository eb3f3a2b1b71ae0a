/*
 * Shows which provider will serve the cart, or that Morvane will choose one, and opens the list of
 * providers to change that. The provider is read from `CartController`, which takes it from the
 * cart's first item, so the panel follows each reload of the cart. For a chosen provider, a second
 * component adds the contact details and decides between showing opening hours and a notice about
 * a break.
 */
import { Clock, Phone, UsersRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { isUnavailable, isUnderTime } from '#/shared/provider/availability';
import type { ProviderData } from '#/shared/provider/provider-model';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { readTimeOfDay } from '#/shared/time/read';
import { showTime } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { openAvailableProviders } from './available-provider-widget';
import { CartController } from './cart-controller';

/** Hides some digits of a phone number: "+8801712***678". */
export const maskNumberWithoutCountryCode = (phone: string) =>
  phone.length < 7 ? phone : `${phone.slice(0, -6)}***${phone.slice(-3)}`;

/** The cart's provider, with a button to choose another one. */
export const ProviderInfoWidget = observer(function ProviderInfoWidget() {
  // Shared by the heading and the button's `about`, because the label "Change" alone doesn't say
  // what is changed. A generated id can't clash with another on the page.
  const heading = useId();
  // Undefined if the cart is empty or its first item has no provider. The button to choose one is
  // there in both cases.
  const { preselectedProvider: provider } = find(CartController);
  return (
    <section className="card p-4">
      <h2 id={heading} className="text-large mb-3 font-bold">
        {t('provider_info')}
      </h2>
      <div className="flex flex-wrap items-center justify-end gap-3">
        {provider ? (
          <>
            <Picture
              src={provider.logoFullPath}
              alt=""
              className="size-14 rounded-lg"
              placeholder={<UsersRound size={22} />}
            />
            <ChosenProvider provider={provider} />
          </>
        ) : (
          <>
            <span className="bg-soft text-brand grid size-14 shrink-0 place-items-center rounded-lg">
              <UsersRound size={24} aria-hidden />
            </span>
            <p className="min-w-0 flex-1 basis-[6em]">{t('let_choose_for_you')}</p>
          </>
        )}
        <Button
          look="plain"
          about={heading}
          className="-me-2 shrink-0"
          onClick={() => openAvailableProviders()}
        >
          {t('change')}
        </Button>
      </div>
    </section>
  );
});

/**
 * The phone number is drawn only if there is one, and is masked first: "01712345678" becomes
 * "01712***678", as the last six characters are replaced by three asterisks and the last three
 * digits. A number with fewer than seven characters stays as it is.
 */
const ChosenProvider = observer(function ChosenProvider({ provider }: { provider: ProviderData }) {
  const { companyName, verifiedBadge, contactPersonPhone, timeSchedule } = provider;
  // Turns a time from the schedule into text for display. It takes undefined too, because the
  // provider may have no `timeSchedule`.
  const time = (text: string | undefined) => showTime(readTimeOfDay(text));
  // Both conditions must hold. A provider that accepts bookings in general but fails `isUnderTime`
  // gets the notice about a break, and the hours aren't shown then.
  const isOpen = !isUnavailable(provider) && isUnderTime(provider);
  return (
    <div className="min-w-0 flex-1 basis-[6em]">
      <p className="flex items-center gap-1 font-medium">
        <span className="line-clamp-2 leading-normal">{companyName}</span>
        {verifiedBadge && <VerifiedMark />}
      </p>
      {contactPersonPhone && (
        <p className="text-hint text-small flex items-center gap-1.5">
          <Phone size={13} className="shrink-0" aria-hidden />
          <span dir="ltr">{maskNumberWithoutCountryCode(contactPersonPhone)}</span>
        </p>
      )}
      <p className="text-hint text-small flex items-center gap-1.5">
        <Clock size={13} className={`shrink-0 ${isOpen ? 'text-accent' : ''}`} aria-hidden />
        {isOpen
          ? t('available_from_to', { from: time(timeSchedule?.startTime), to: time(timeSchedule?.endTime) })
          : t('provider_is_currently_on_a_break')}
      </p>
    </div>
  );
});
