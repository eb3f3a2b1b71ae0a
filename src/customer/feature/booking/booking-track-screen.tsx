/*
 * Looks up a booking from a number and a phone number, which are kept as local state. Sending the
 * form checks both, asks the server and then either opens the booking, remembers that this pair is
 * unknown, or passes the failure to `ApiChecker`. The area below the form compares the remembered
 * pair with the current one, so the message that nothing was found disappears as soon as either is
 * edited.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { cleanInput, westernDigits } from '#/ui/fields/western-digits';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import { BookingDetailsRepo } from './booking-details-repo';

/** Turns "#১০০০৪২", as the app shows it, into "100042" for the server. */
const plainNumber = (text: string) => westernDigits(text).replace(/[#\s]/g, '');

/** Page that finds a booking by its number and phone number, also without an account. */
export default observer(function BookingTrackScreen() {
  const [number, setNumber] = useState('');
  const [phone, setPhone] = useState('');
  const [dialCode, setDialCode] = useState(usualDialCode);
  // Set by the first attempt to send, so that empty fields are not marked as wrong before that.
  // Afterwards the errors follow the typing.
  const [checked, setChecked] = useState(false);
  /** Booking number and phone number for which the server has found no booking. */
  const [unknown, setUnknown] = useState('');
  // Combines the typed number with the dial code. It is falsy while the two make no valid number,
  // and both the sending and the field's error rely on that.
  const mobile = mobileNumber(phone, dialCode);
  // The space between the two parts means this is never an empty string, so the initial `unknown`
  // of '' can not match it and the hint shows first.
  const asked = `${number} ${mobile}`;

  const track = async () => {
    setChecked(true);
    // Stops before any request. `checked` is already set, so the fields now show what is missing.
    if (!number || !mobile) return;
    // Taken before the request, because after the wait the navigator may already be at another
    // page.
    const { here } = navigator;
    const answer = await find(BookingDetailsRepo).trackBookingDetails(number, mobile);
    // A customer who has left the page meanwhile is not pulled to the booking, and sees no error
    // from it either.
    if (here.isLeft) return;
    // The booking's page gets the typed number as its id, along with the phone number. On a 404,
    // `asked` is still the pair that was sent, even if the fields were edited during the wait, so
    // the message never appears for a pair that was not asked for.
    if (succeeded(answer))
      navigator.to(pages.bookingDetails({ bookingId: number, phone: mobile, fromPage: 'track-booking' }));
    else if (answer.statusCode === 404) setUnknown(asked);
    else ApiChecker.checkApi(answer);
  };

  // Clears the fields, the errors and the message, but leaves the chosen dial code as it is.
  const reset = () => {
    setNumber('');
    setPhone('');
    setChecked(false);
    setUnknown('');
  };

  return (
    <Screen
      title={t('track_booking')}
      width={480}
      actions={
        (number || phone) && (
          <Button look="plain" onClick={reset}>
            {t('reset')}
          </Button>
        )
      }
    >
      <Form send={track} className="flex flex-col gap-5">
        <TextField
          starred
          inputMode="numeric"
          autoComplete="off"
          label={t('booking_number')}
          placeholder="100042"
          value={number}
          onInput={(event) => cleanInput(event.currentTarget, plainNumber)}
          onChange={setNumber}
          error={checked && !number ? t('please_enter_booking_id') : undefined}
        />
        <PhoneField
          starred
          label={t('phone_number')}
          placeholder="1712 345678"
          value={phone}
          onChange={setPhone}
          dialCode={dialCode}
          onDialCode={setDialCode}
          error={
            checked && !mobile ? t(phone ? 'enter_valid_phone_number' : 'enter_phone_of_booking') : undefined
          }
        />
        <Button wide type="submit">
          {t('track_booking')}
        </Button>
      </Form>
      <div aria-live="polite" className="flex flex-1">
        {unknown === asked ? (
          <EmptyView
            picture={Images.emptyBooking}
            title={t('no_booking_found')}
            text={t('no_booking_found_text')}
          />
        ) : (
          <EmptyView picture={Images.trackService} title="" text={t('track_hint')} />
        )}
      </div>
    </Screen>
  );
});
