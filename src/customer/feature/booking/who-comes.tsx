/*
 * Picks one contact for the booking and shows a picture, name and call button that belong
 * together. Nothing appears without a provider, or while the booking is pending or cancelled.
 */
import { observer } from 'mobx-react-lite';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { currentServiceman } from '#/shared/booking/current-serviceman';
import { SharedImages } from '#/shared/images/pictures';
import { CallButton } from '#/shared/phone/call-button';
import { Picture } from '#/ui/pictures/picture';

/**
 * Card with the serviceman who does the job, and a call button. If no serviceman is known, shows the
 * provider.
 */
export const WhoComes = observer(function WhoComes({ booking }: { booking: BookingDetailsContent }) {
  const { provider, bookingStatus } = booking;
  if (!provider || bookingStatus === 'pending' || bookingStatus === 'canceled') return null;
  const {
    firstName = '',
    lastName = '',
    phone,
    profileImageFullPath,
  } = currentServiceman(booking)?.user ?? {};
  // Trimming matters: without both names the template gives a single space, which would pass as a
  // name. The empty string instead makes the name, picture and phone number all switch to the
  // provider. A serviceman without a name is therefore not shown, even if his phone number is
  // known.
  const person = `${firstName} ${lastName}`.trim();
  const name = person || provider.companyName;
  return (
    <div className="bg-soft mt-4 flex items-center gap-3 rounded-lg p-3">
      <Picture
        src={person ? profileImageFullPath : provider.logoFullPath}
        alt=""
        placeholder={SharedImages.userPlaceHolder}
        className="size-11 rounded-full"
      />
      <div className="min-w-0 flex-1">
        <p className="line-clamp-2 font-medium">{name}</p>
        {person && <p className="text-small text-hint truncate">{provider.companyName}</p>}
      </div>
      <CallButton round phone={person ? phone : provider.companyPhone} name={name} />
    </div>
  );
});
