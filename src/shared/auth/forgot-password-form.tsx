/*
 * Asks for the phone number or e-mail address of an account, has a code sent there and hands the
 * sent code to the parent. The configuration is loaded first, because it decides the wording, the
 * field and which kind of identity is accepted. The error text and the submit both rely on `read`,
 * so they can't disagree.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { usualDialCode } from '#/shared/phone/dial-code';
import { type Identity, readIdentity } from '#/shared/phone/phone';
import { configuration, side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { IdentityField, looksLikePhone, PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { t, type TextKey } from '#/ui/texts';

import { sendCode, type SentCode } from './one-time-codes';
import { useIdentity } from './use-identity';

interface ForgotPasswordProps {
  picture: string;
  onSent: (code: SentCode) => void;
}

/**
 * The first two values are spelled like the `kind` of an `Identity`, so `read` can compare them
 * directly.
 */
type Way = 'phone' | 'email' | 'both';

const words: Record<Way, { what: TextKey; problem: TextKey }> = {
  phone: { what: 'phone_number', problem: 'enter_valid_phone_number' },
  email: { what: 'email_address', problem: 'enter_a_valid_email_address' },
  both: { what: 'email_phone', problem: 'enter_email_or_phone' },
};

/** Returns how the code for a forgotten password can be sent. Morvane's staff decide this. */
function wayOf(): Way {
  // Both set gives 'both', only `phone` gives 'phone'. Everything else gives 'email', even when
  // the setting is absent.
  const { phone, email } = configuration().forgotPasswordVerificationMethod ?? {};
  return phone ? (email ? 'both' : 'phone') : 'email';
}

/** Form that sends a code to the phone number or e-mail address of an account whose password is forgotten. */
export const ForgotPasswordForm = observer(function ForgotPasswordForm(props: ForgotPasswordProps) {
  // Wait for the configuration: it says whether the form asks for a phone number, an e-mail address, or
  // either.
  return <Loaded load={side().settings().configuration}>{() => <AskForm {...props} />}</Loaded>;
});

/**
 * Kept apart from the outer component so that its hooks first run when the configuration is there.
 */
const AskForm = observer(function AskForm({ picture, onSent }: ForgotPasswordProps) {
  const way = wayOf();
  // The second argument says whether typed text fits the way: with 'phone' it must look like a
  // phone number, with 'email' it must not, and with 'both' anything fits.
  const { text, dialCode, field } = useIdentity(
    usualDialCode(),
    (typed) => way === 'both' || looksLikePhone(typed) === (way === 'phone'),
  );
  const [checked, setChecked] = useState(false);
  const what = t(words[way].what);

  // Returns `undefined` for unreadable text and also for a readable identity of the kind that
  // isn't asked for.
  const read = (): Identity | undefined => {
    const identity = readIdentity(text, dialCode);
    return way === 'both' || identity?.kind === way ? identity : undefined;
  };
  const submit = async () => {
    // Set before the test, so that a refused submit shows the error. It stays set, so from then on
    // the error follows the typing.
    setChecked(true);
    const identity = read();
    if (!identity) return;
    // `sendCode` reports a failure itself, so an undefined result needs no message here.
    const sent = await sendCode('forget-password', identity);
    if (sent) onSent(sent);
  };

  const frame = {
    label: what,
    starred: true,
    value: text,
    onChange: field.onChange,
    error: checked && !read() ? t(words[way].problem) : undefined,
  };
  const phone = { dialCode, onDialCode: field.onDialCode };
  return (
    <Form send={submit} className="flex flex-col gap-5">
      <img src={picture} alt="" className="mx-auto h-28 [@media(height<400px)]:hidden" />
      <div className="text-center">
        <h2 className="text-extra-large font-bold">{t('verify_your', { what: what.toLowerCase() })}</h2>
        <p className="text-hint mt-1.5">{t('please_enter_your', { what: what.toLowerCase() })}</p>
      </div>
      {way === 'email' && (
        <TextField {...frame} type="email" autoComplete="email" placeholder={t('enter_email_address')} />
      )}
      {way === 'phone' && <PhoneField {...frame} {...phone} placeholder="1712 345678" />}
      {way === 'both' && <IdentityField {...frame} {...phone} placeholder={t('enter_email_or_phone')} />}
      <Button type="submit" wide>
        {t('send_verification_code')}
      </Button>
    </Form>
  );
});
