/*
 * Draws the form with which a signed-in customer applies as a provider, and sends it. The typed
 * values live in a draft, while the account is loaded separately after the page has opened. Once
 * both are there, `knownOf` turns the account into starting values, which the draft's factory
 * reads from the ref `known`. On submit, the page first checks for blank fields, then loads the
 * language file, and only then lets `draft.save` run `apply`. After that the roles are read again
 * and `onDone` is called, in this order.
 */
import { BadgeCheck, CalendarCheck, CircleAlert, ListChecks, Wallet } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';

import { change } from '#/shared/api/change';
import { EarlierText } from '#/shared/form/earlier-text';
import { Fields } from '#/shared/form/fields';
import { useDraft } from '#/shared/form/use-draft';
import { storedLanguage } from '#/shared/language/stored-language';
import { readPhone, splitPhone } from '#/shared/phone/phone';
import { Customer } from '#/shared/records/person';
import { morvaneSession } from '#/shared/session/session';
import { shellClient } from '#/shared/session/shell-client';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { PhoneField } from '#/ui/fields/phone-field';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { cleanInput, westernDigits } from '#/ui/fields/western-digits';
import { Screen } from '#/ui/screen';
import { t, texts } from '#/ui/texts';

import { type GateText, gateText } from './gate-texts';

/**
 * Each text is a key of the Bengali table, translated only when the list is drawn. `as const`
 * keeps the literal types, without which `gateText` wouldn't accept the texts.
 */
const points = [
  [ListChecks, "List the services you offer, and name your price on customers' posts."],
  [CalendarCheck, 'Take bookings, assign your servicemen and track every job.'],
  [Wallet, 'Get paid straight into your provider wallet.'],
  [BadgeCheck, 'Our team verifies every provider before they go live.'],
] as const;

/**
 * The keys are sent to the server as `identity_type`, and the values are only labels. A renamed
 * key therefore changes the request, while a label can change freely if it exists in the gate
 * texts.
 */
const identityTypes: Record<string, GateText> = {
  passport: 'Passport',
  nid: 'NID',
  trade_license: 'Trade License',
  driving_license: 'Driving License',
};

/**
 * The names here are also the type of `known`, so `knownOf` can only prefill fields that are
 * listed here.
 */
const empty = {
  company: '',
  companyPhone: '',
  email: '',
  address: '',
  person: '',
  personPhone: '',
  identityNumber: '',
  identityType: '',
};
/**
 * The dial code is kept out of `empty` because the account's data never replaces it. These values
 * also stand in while the draft has no form yet.
 */
const usual = { ...empty, dialCode: '+880' };

/**
 * Loads the customer's data, and with it the account's id, which isn't known yet right after a sign-in. The
 * key of the form's draft contains this id.
 */
async function loadCustomer() {
  // Remember whose data is requested, since the session can change while the response is on its
  // way.
  const { userId, token } = morvaneSession;
  const { content } = await shellClient.getData('/api/v1/customer/info');
  const customer = Customer.read(content);
  // If the token is a different one now, the response belongs to an earlier session. Without this
  // check, its id and contact data could end up in another account's form.
  if (!customer || token !== morvaneSession.token) return undefined;
  if (!userId) morvaneSession.setUserId(customer.id);
  return customer;
}

/**
 * Returns the values with which the form begins, from the customer's account. Many businesses have the same
 * phone number and e-mail address as their owner.
 */
function knownOf({ firstName = '', lastName = '', phone, email = '' }: Customer, usualDialCode: string) {
  // The form has one dial code for both phone fields, so a number is prefilled only if its own
  // code is the same. With "+880" in the form, a number from "+91" would otherwise be sent as a
  // Bangladeshi one. In that case both phone keys are left out, and name and e-mail address are
  // still filled in.
  const { number, dialCode } = splitPhone(phone, usualDialCode);
  return {
    person: `${firstName} ${lastName}`.trim(),
    email,
    ...(dialCode === usualDialCode && { personPhone: number, companyPhone: number }),
  };
}

/** Form with which a customer applies to become a provider too. */
export const BecomeProviderScreen = observer(function BecomeProviderScreen({
  onDone,
  onServicemanLogin,
}: {
  /**
   * Called after a successful application, when the roles have been requested again.
   */
  onDone: () => void;
  onServicemanLogin: () => void;
}) {
  // A ref, because the factory below must read the latest values whenever it is called, and a
  // change here needs no redraw by itself.
  const known = useRef<Partial<typeof empty>>({});
  const draft = useDraft('application of a customer', () => new Fields({ ...usual, ...known.current }));
  const [customer, setCustomer] = useState<Customer>();
  // `void` makes the effect return nothing. React would take a returned promise for a cleanup
  // function.
  useEffect(() => void loadCustomer().then(setCustomer), []);
  // Becomes true with the first attempt to send, so that an untouched form doesn't show errors
  // under its fields.
  const [checked, setChecked] = useState(false);
  const [error, setError] = useState<GateText>();
  const { value: form, loading } = draft.form;
  // `values` holds just the text fields, so `field` and the check in `submit` can treat them
  // alike. The dial code and the identity type are handled on their own.
  const { dialCode, identityType, ...values } = form?.values ?? usual;

  // Waits until form, customer and draft are ready, in whichever order they arrive. `known` must
  // be filled before `follow` is called, or the factory could still see the empty values.
  useEffect(() => {
    if (!form || !customer || loading) return;
    known.current = knownOf(customer, form.values.dialCode);
    void draft.follow();
  }, [draft, form, customer, loading]);

  // Makes the props that the text and phone fields share. A value of only spaces counts as
  // missing, as it does in `submit`.
  const field = (name: keyof typeof values, label: GateText) => ({
    label: gateText(label),
    value: values[name],
    onChange: (value: string) => form?.write({ [name]: value }),
    error: checked && !values[name].trim() ? gateText('Required') : undefined,
  });
  const onDialCode = (code: string) => form?.write({ dialCode: code });
  // If `readPhone` finds no international form, the digits are put behind the dial code: "17-12
  // 34" with "+880" becomes "+880171234".
  const phone = (text: string) =>
    readPhone(text, dialCode).international || dialCode + text.replace(/\D/g, '');

  const refuse = () =>
    setError("We couldn't submit your application. Please check your connection and try again.");

  const apply = () => {
    // The form asks for one e-mail address, which is sent for both the company and the contact
    // person.
    const request = morvaneSession.becomeProvider({
      company_name: values.company.trim(),
      company_phone: phone(values.companyPhone),
      company_email: values.email.trim(),
      company_address: values.address.trim(),
      contact_person_name: values.person.trim(),
      contact_person_phone: phone(values.personPhone),
      contact_person_email: values.email.trim(),
      identity_type: identityType,
      identity_number: values.identityNumber.trim(),
    });
    // `isDone` has three results: true or false if the roles could be read, and undefined if they
    // couldn't, so that a failed check isn't mistaken for a missing application.
    return change(request, {
      // If the response gets lost, the account's roles show whether the application has arrived.
      isDone: async () =>
        (await morvaneSession.refreshRoles()) ? morvaneSession.canUseProviderMode : undefined,
      doneText: t('application_arrived'),
      refused() {
        refuse();
        return true;
      },
    });
  };
  const submit = async () => {
    setChecked(true);
    setError(undefined);
    // The identity type needs its own check because it isn't part of `values`. Nothing is sent
    // while a field is blank, and `checked` is already set, so the fields show what is missing.
    if (!identityType || Object.values(values).some((text) => !text.trim())) return;
    try {
      // Load the language file for the messages after sending. The page itself works without it.
      await texts.load(storedLanguage());
    } catch {
      // Stops before `draft.save`, so no request has been made and the user can simply submit
      // again.
      return refuse();
    }
    await draft.save(apply, async () => {
      // The request has changed the account's roles, so reload them. If that fails, they count as unknown.
      morvaneSession.rolesLoaded = await morvaneSession.refreshRoles();
      onDone();
    });
  };

  return (
    <Screen title={gateText('Start earning on Morvane')} width={480}>
      {morvaneSession.providerStatus === 'denied' && (
        <p className="bg-warning/16 mb-4 rounded-[10px] px-3.5 py-2.5 font-medium">
          {gateText("Your last application wasn't approved. Check your details and apply again.")}
        </p>
      )}
      <p className="text-hint">{gateText('Use the same account you book with to sell your services too.')}</p>
      <ul className="my-6 flex flex-col gap-3">
        {points.map(([Icon, text]) => (
          <li key={text} className="flex items-start gap-3">
            <Icon size={22} className="text-accent shrink-0" aria-hidden />
            {gateText(text)}
          </li>
        ))}
      </ul>
      <Button look="plain" className="-mx-2 mb-2 self-start" onClick={onServicemanLogin}>
        {gateText('Serviceman (employee) sign in')}
      </Button>
      <Form send={submit} className="flex flex-col gap-4">
        <EarlierText
          draft={draft}
          onForget={() => setChecked(false)}
          texts={[gateText("You wrote this earlier. It isn't saved yet."), gateText('Start over')]}
        />
        <Heading>{gateText('Your business')}</Heading>
        <TextField {...field('company', 'Business name')} autoComplete="organization" />
        <PhoneField
          {...field('companyPhone', 'Business phone')}
          dialCode={dialCode}
          onDialCode={onDialCode}
        />
        <TextField {...field('email', 'Business email')} type="email" autoComplete="email" />
        <TextField {...field('address', 'Business address')} rows={2} />
        <Heading>{gateText('Contact person')}</Heading>
        <TextField {...field('person', 'Full name')} autoComplete="name" />
        <PhoneField {...field('personPhone', 'Phone')} dialCode={dialCode} onDialCode={onDialCode} />
        <Heading>{gateText('Identity')}</Heading>
        <SelectField
          label={gateText('Identity type')}
          value={identityType}
          onChange={(type) => form?.write({ identityType: type })}
          error={checked && !identityType ? gateText('Please choose an identity type') : undefined}
          options={Object.entries(identityTypes).map(([value, label]) => ({
            value,
            label: gateText(label),
          }))}
        />
        <TextField
          {...field('identityNumber', 'Identity number')}
          onInput={({ currentTarget }) => cleanInput(currentTarget, westernDigits)}
        />
        {error && (
          <p role="alert" className="text-danger text-default flex items-start gap-2">
            <CircleAlert size={18} className="mt-0.5 shrink-0" aria-hidden />
            {gateText(error)}
          </p>
        )}
        <Button type="submit" wide className="mt-2">
          {gateText('Submit for review')}
        </Button>
        <p className="text-hint text-small text-center">
          {gateText(
            'An admin reviews every application. You can keep using Morvane as a customer while you wait.',
          )}
        </p>
      </Form>
    </Screen>
  );
});

function Heading({ children }: { children: ReactNode }) {
  return <h2 className="text-large mt-2 font-bold">{children}</h2>;
}
