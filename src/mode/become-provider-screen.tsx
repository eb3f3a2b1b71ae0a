import { BadgeCheck, CalendarCheck, CircleAlert, ListChecks, Wallet } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type FormEvent, type ReactNode, useRef, useState } from 'react';

import { readPhone } from '#/shared/phone/phone';
import { morvaneSession } from '#/shared/session/session';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { PhoneField } from '#/ui/phone-field';
import { Screen } from '#/ui/screen';
import { SelectField } from '#/ui/select-field';
import { TextField } from '#/ui/text-field';

import { type GateText, gateText } from './gate-texts';

const points = [
  [ListChecks, 'List the services you offer and set your own prices.'],
  [CalendarCheck, 'Take bookings, assign your servicemen and track every job.'],
  [Wallet, 'Get paid straight into your provider wallet.'],
  [BadgeCheck, 'Our team verifies every provider before they go live.'],
] as const;

const identityTypes: Record<string, GateText> = {
  passport: 'Passport',
  nid: 'NID',
  trade_license: 'Trade License',
  driving_license: 'Driving License',
};

const empty = {
  company: '',
  companyPhone: '',
  email: '',
  address: '',
  person: '',
  personPhone: '',
  identityNumber: '',
};
type Form = typeof empty;

/** The application with which a customer becomes a provider too. */
export const BecomeProviderScreen = observer(function BecomeProviderScreen({
  onDone,
}: {
  onDone: () => void;
}) {
  const element = useRef<HTMLFormElement>(null);
  const [form, setForm] = useState(empty);
  const [dialCode, setDialCode] = useState('+880');
  const [identityType, setIdentityType] = useState<string>();
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<GateText>();

  const field = (name: keyof Form, label: GateText) => ({
    label: gateText(label),
    value: form[name],
    onChange: (value: string) => setForm((current) => ({ ...current, [name]: value })),
    error: checked && !form[name].trim() ? gateText('Required') : undefined,
  });
  const phone = (text: string) =>
    readPhone(text, dialCode).international || dialCode + text.replace(/\D/g, '');

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    setError(undefined);
    if (busy || !identityType || Object.values(form).some((text) => !text.trim()))
      return focusFirstError(element.current);
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    setBusy(true);
    const done = await morvaneSession.becomeProvider({
      company_name: form.company.trim(),
      company_phone: phone(form.companyPhone),
      company_email: form.email.trim(),
      company_address: form.address.trim(),
      contact_person_name: form.person.trim(),
      contact_person_phone: phone(form.personPhone),
      contact_person_email: form.email.trim(),
      identity_type: identityType,
      identity_number: form.identityNumber.trim(),
    });
    setBusy(false);
    if (done) onDone();
    else setError("We couldn't submit your application. Please check your connection and try again.");
  };

  return (
    <Screen title={gateText('Start earning on Morvane')} width={480}>
      <p className="text-hint">{gateText('Use the same account you book with to sell your services too.')}</p>
      <ul className="my-6 flex flex-col gap-3">
        {points.map(([Icon, text]) => (
          <li key={text} className="flex items-start gap-3">
            <Icon size={22} className="text-accent shrink-0" aria-hidden />
            {gateText(text)}
          </li>
        ))}
      </ul>
      <form ref={element} noValidate onSubmit={(event) => void submit(event)} className="flex flex-col gap-4">
        <Heading>{gateText('Your business')}</Heading>
        <TextField {...field('company', 'Business name')} autoComplete="organization" />
        <PhoneField
          {...field('companyPhone', 'Business phone')}
          dialCode={dialCode}
          onDialCode={setDialCode}
        />
        <TextField {...field('email', 'Business email')} type="email" autoComplete="email" />
        <TextField {...field('address', 'Business address')} rows={2} />
        <Heading>{gateText('Contact person')}</Heading>
        <TextField {...field('person', 'Full name')} autoComplete="name" />
        <PhoneField {...field('personPhone', 'Phone')} dialCode={dialCode} onDialCode={setDialCode} />
        <Heading>{gateText('Identity')}</Heading>
        <SelectField
          label={gateText('Identity type')}
          value={identityType}
          onChange={setIdentityType}
          error={checked && !identityType ? gateText('Please choose an identity type') : undefined}
          options={Object.entries(identityTypes).map(([value, label]) => ({
            value,
            label: gateText(label),
          }))}
        />
        <TextField {...field('identityNumber', 'Identity number')} />
        {error && (
          <p role="alert" className="text-danger text-default flex items-start gap-2">
            <CircleAlert size={18} className="mt-0.5 shrink-0" aria-hidden />
            {gateText(error)}
          </p>
        )}
        <Button type="submit" wide busy={busy} className="mt-2">
          {gateText('Submit for review')}
        </Button>
        <p className="text-hint text-small text-center">
          {gateText(
            'An admin reviews every application. You can keep using Morvane as a customer while you wait.',
          )}
        </p>
      </form>
    </Screen>
  );
});

function Heading({ children }: { children: ReactNode }) {
  return <h2 className="text-large mt-2 font-bold">{children}</h2>;
}
