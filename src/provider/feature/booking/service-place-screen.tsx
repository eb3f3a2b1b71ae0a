/*
 * Lets the provider choose whether a job takes place at the customer's or at the provider's own
 * place, and correct the customer's address. `BookingFormScreen` gets callbacks that create a
 * `PlaceForm` from the booking, tell whether it is complete, and send it. The fields below read
 * and write that one form, and an address corrected on another page comes back into it. To find
 * out whether saving has worked, the form compares the place that the booking has now with the
 * place that was wanted.
 */
import { MapPin, Pencil } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { pages } from '#/provider/pages';
import { change } from '#/shared/api/change';
import type { BookingDetailsContent, ServiceAddress } from '#/shared/booking/booking-model';
import { contactOf } from '#/shared/booking/person-card';
import { customersAddress, doorOf } from '#/shared/booking/service-place';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { Fields } from '#/shared/form/fields';
import { SharedImages } from '#/shared/images/pictures';
import { BookingFormScreen } from '#/shared/job/edit/booking-form-screen';
import type { WorkBooking } from '#/shared/job/work-booking';
import { phoneText } from '#/shared/phone/phone-text';
import { CheckBox } from '#/ui/fields/check-box';
import { Choice } from '#/ui/fields/choice';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { mayChangePlace } from './may-change-place';
import { PvBookingDetailsRepo } from './pv-booking-details-repo';

interface Place {
  location: 'customer' | 'provider';
  address: ServiceAddress | undefined;
}

/**
 * The location comes from the booking itself, then from the nested `booking`, and is "customer" if
 * both lack it. The same function fills the form and reads the booking after saving, so both sides
 * of the comparison use the same fallbacks.
 */
const placeOf = (booking: BookingDetailsContent): Place => ({
  location: booking.serviceLocation ?? booking.booking?.serviceLocation ?? 'customer',
  address: customersAddress(booking),
});

/** Returns a place as text, to compare it. Ids and timestamps are left out, because the server sets them. */
function comparableText({ location, address = {} }: Place) {
  const { house, floor, street, city, zipCode, country, lat, lon } = address;
  // Both texts list the parts in this fixed order, and a missing part becomes an empty string, so
  // `undefined`, null and '' count as equal. JSON keeps the parts apart: house "1" with floor "23"
  // differs from house "12" with floor "3", which plain joining would mix up.
  const parts = [address.address, house, floor, street, city, zipCode, country, lat, lon];
  const { contactPersonName, contactPersonNumber } = address;
  return JSON.stringify(
    [location, ...parts, contactPersonName, contactPersonNumber].map((part) => part ?? ''),
  );
}

/**
 * Holds the place while it is edited, together with the booking it came from, which `save` needs
 * to tell whether the place differs at all. `isForAll` starts as false, so the change doesn't
 * extend to future visits unless the user ticks the box.
 */
class PlaceForm extends Fields<Place & { isForAll: boolean }> {
  constructor(private readonly booking: BookingDetailsContent) {
    super({ ...placeOf(booking), isForAll: false });
  }

  save(work: WorkBooking) {
    const { values } = this;
    // Both texts are made before the request goes out, so later edits in the form can't alter what
    // the check compares.
    const [before, wanted] = [comparableText(placeOf(this.booking)), comparableText(values)];
    // `work.ids` supplies the ids of the booking and the visit, which the form's values don't
    // contain. The comparison ignores `isForAll`: if the user only ticks that box, `wanted` equals
    // `before`, and `isDone` gives `undefined` instead of true or false.
    return change(find(PvBookingDetailsRepo).changeServiceLocation({ ...values, ...work.ids }), {
      about: work.about,
      // If the visit's place stays the same, nothing shows whether saving has worked.
      isDone: async () =>
        wanted === before ? undefined : work.isNow((now) => comparableText(placeOf(now)) === wanted),
      doneText: t('booking_is_changed'),
    });
  }
}

interface ServicePlaceProps {
  kind?: BookingKind;
  id?: string;
}

/** Form to change where a job takes place, or to correct the customer's address. */
export default observer(function UpdateServiceLocationScreen({
  kind = 'regular',
  id = '',
}: ServicePlaceProps) {
  const layer = useLayer();
  // A job at the provider's place is complete without an address, but a job at the customer's
  // place needs the address text. An address that has only a street or coordinates isn't enough.
  return (
    <BookingFormScreen
      title={t('change_service_location')}
      button={t('save')}
      kind={kind}
      id={id}
      isOpen={(work) => mayChangePlace(work.booking)}
      begin={(_, booking) => new PlaceForm(booking)}
      isComplete={({ values }) => values.location === 'provider' || Boolean(values.address?.address)}
      send={(form, work) => form.save(work)}
      leave={() => layer.close()}
    >
      {(form, work) => <PlaceFields form={form} work={work} />}
    </BookingFormScreen>
  );
});

/**
 * The location decides which of the two cards shows. Switching to "provider" doesn't clear the
 * customer's address in the form, so it is still there after switching back. The box for all
 * upcoming visits only makes sense for a series, so other kinds of booking don't show it.
 */
const PlaceFields = observer(function PlaceFields({ form, work }: { form: PlaceForm; work: WorkBooking }) {
  const { location, isForAll } = form.values;
  return (
    <>
      <section className="card p-4">
        <Choice
          look="cards"
          label={t('change_service_location_hint')}
          {...form.field('location')}
          options={[
            { value: 'customer', label: t('at_the_customers'), note: t('you_go_there_to_work') },
            { value: 'provider', label: t('at_your_place'), note: t('customer_comes_to_you') },
          ]}
        />
      </section>
      <section className="card p-4">
        {location === 'customer' ? <CustomersPlace form={form} booking={work.booking ?? {}} /> : <OwnPlace />}
        {work.kind === 'series' && (
          <div className="mt-3">
            <CheckBox checked={isForAll} onChange={(isForAll) => form.write({ isForAll })}>
              {t('if_want_to_update_for_all_upcoming_booking')}
            </CheckBox>
          </div>
        )}
      </section>
    </>
  );
});

interface CustomersPlaceProps {
  form: PlaceForm;
  booking: BookingDetailsContent;
}

const CustomersPlace = observer(function CustomersPlace({ form, booking }: CustomersPlaceProps) {
  const { address = {} } = form.values;
  const door = doorOf(address);
  const correct = async () => {
    // Waits for the result of the address page. Without a result the form keeps its address. A
    // corrected address is only written to the form here, and reaches the server when the form is
    // saved.
    const corrected = await navigator.to<ServiceAddress>(pages.customerAddress({ address })).result;
    if (corrected) form.write({ address: corrected });
  };
  // The form's address replaces the one in the booking for `contactOf`, so the card is built from
  // a correction that isn't saved yet.
  return (
    <>
      <div className="flex items-center gap-3">
        <Host {...contactOf({ ...booking, serviceAddress: address })} />
        <button
          type="button"
          aria-label={t('update_customer_address')}
          onClick={() => void correct()}
          className="icon-button -me-2.5"
        >
          <Pencil size={19} />
        </button>
      </div>
      <Where text={address.address}>{door && <p className="text-hint wrap-anywhere">{door}</p>}</Where>
    </>
  );
});

const OwnPlace = observer(function OwnPlace() {
  // Without provider info the card still renders, with its values undefined, and fills in when the
  // observed info arrives.
  const { companyName, companyPhone, companyAddress, logoFullPath } =
    find(PvUserProfileController).providerInfo ?? {};
  return (
    <>
      <Host name={companyName} contact={companyPhone} picture={logoFullPath} />
      <Where text={companyAddress} />
    </>
  );
});

interface HostProps {
  name: string | undefined;
  contact: string | undefined;
  picture: string | undefined;
}

/** Name, phone number and picture of the customer or business where the job takes place. */
const Host = ({ name, contact = '', picture }: HostProps) => (
  <div className="flex min-w-0 flex-1 items-center gap-3">
    <Picture
      src={picture}
      alt=""
      placeholder={SharedImages.userPlaceHolder}
      className="size-15 shrink-0 rounded-full"
    />
    <div className="min-w-0">
      <p className="font-medium wrap-anywhere">{name}</p>
      <p dir="ltr" className="text-hint text-start wrap-anywhere">
        {phoneText(contact)}
      </p>
    </div>
  </div>
);

/**
 * An empty text shows the fallback too, which is why this uses `||` and not `??`. The children,
 * such as the line about the door, go below the address.
 */
const Where = ({ text, children }: { text: string | undefined; children?: React.ReactNode }) => (
  <div className="mt-3 flex items-start gap-3">
    <MapPin size={20} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
    <div className="min-w-0 flex-1">
      <p className="wrap-anywhere">{text || t('service_needs_customer_address')}</p>
      {children}
    </div>
  </div>
);
