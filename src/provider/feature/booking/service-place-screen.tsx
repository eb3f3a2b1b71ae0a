import { MapPin, Pencil } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import type { BookingDetailsContent, ServiceAddress } from '#/shared/booking/booking-model';
import { customersAddress } from '#/shared/booking/service-place';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { WorkBooking } from '#/shared/job/work-booking';
import { Button } from '#/ui/button';
import { CheckBox } from '#/ui/check-box';
import { Choice } from '#/ui/choice';
import { EmptyView } from '#/ui/empty-view';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { mayChangePlace } from './may-change-place';
import { PvBookingDetailsRepo } from './pv-booking-details-repo';

interface Place {
  location: 'customer' | 'provider';
  address: ServiceAddress | undefined;
}

const placeNow = (booking: BookingDetailsContent | null | undefined): Place => ({
  location: booking?.serviceLocation ?? booking?.booking?.serviceLocation ?? 'customer',
  address: booking ? customersAddress(booking) : undefined,
});

/** To compare what is wanted with what the server has; it numbers and dates an address by itself. */
function sketch({ location, address = {} }: Place) {
  const { house, floor, street, city, zipCode, country, lat, lon } = address;
  const parts = [address.address, house, floor, street, city, zipCode, country, lat, lon];
  const { contactPersonName, contactPersonNumber } = address;
  return JSON.stringify(
    [location, ...parts, contactPersonName, contactPersonNumber].map((part) => part ?? ''),
  );
}

/** Changes at whose place a job is done, or corrects the customer's address. */
export default observer(function UpdateServiceLocationScreen({
  kind = 'regular',
  id = '',
}: {
  kind?: BookingKind;
  id?: string;
}) {
  const layer = useLayer();
  const [work] = useState(() => new WorkBooking(kind, id, { stored: false }));
  useEffect(() => work.follow(), [work]);
  const booking = work.details.value;
  const isOpen = mayChangePlace(work.booking);
  const [chosen, setChosen] = useState<Partial<Place>>({});
  const [isForAll, setForAll] = useState(false);
  const [busy, setBusy] = useState(false);
  const { location, address } = { ...placeNow(booking), ...chosen };
  const isAtCustomers = location === 'customer';

  const correct = async () => {
    const page = pages.customerAddress({ address: address ?? {} });
    const corrected = await navigator.to<ServiceAddress>(page).result;
    if (corrected) setChosen((before) => ({ ...before, address: corrected }));
  };
  const save = async () => {
    setBusy(true);
    const { bookingId, occurrenceId } = work.ids;
    const place = {
      location,
      address,
      bookingId,
      occurrenceId,
      isForAll: work.kind === 'series' && isForAll,
    };
    const [before, wanted] = [sketch(placeNow(booking)), sketch(place)];
    const isDone = await work.reach(
      // Who changes nothing here may want it for all dates, of which this one says nothing.
      (fresh) => wanted !== before && sketch(placeNow(fresh)) === wanted,
      find(PvBookingDetailsRepo).changeServiceLocation(place),
    );
    setBusy(false);
    if (!isDone) return;
    layer.close();
    showMessage(t('updated_successfully'), { type: 'success', toast: true });
  };

  return (
    <Screen
      cards
      width={720}
      title={t('change_service_location')}
      footer={
        isOpen && (
          <Button wide busy={busy} disabled={isAtCustomers && !address?.address} onClick={() => void save()}>
            {t('save')}
          </Button>
        )
      }
    >
      <Loaded load={work.details}>
        {(shown) =>
          shown && isOpen ? (
            <div className="flex flex-col gap-3">
              <section className="card p-4">
                <Choice
                  look="cards"
                  label={t('change_service_location_hint')}
                  value={location}
                  onChange={(place) => setChosen((before) => ({ ...before, location: place }))}
                  options={[
                    { value: 'customer', label: t('at_the_customers'), note: t('you_go_there_to_work') },
                    { value: 'provider', label: t('at_your_place'), note: t('customer_comes_to_you') },
                  ]}
                />
              </section>
              <section className="card p-4">
                {isAtCustomers ? <CustomersPlace address={address} correct={correct} /> : <OwnPlace />}
                {work.kind === 'series' && (
                  <div className="mt-3">
                    <CheckBox checked={isForAll} onChange={setForAll}>
                      {t('if_want_to_update_for_all_upcoming_booking')}
                    </CheckBox>
                  </div>
                )}
              </section>
            </div>
          ) : (
            <EmptyView title={t('booking_cannot_be_changed')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

interface CustomersPlaceProps {
  address: ServiceAddress | undefined;
  correct: () => Promise<void>;
}

const CustomersPlace = observer(function CustomersPlace({ address, correct }: CustomersPlaceProps) {
  const { house, floor } = address ?? {};
  const door = [house && `${t('house')}: ${house}`, floor && `${t('floor')}: ${floor}`].filter(Boolean);
  return (
    <div className="flex items-start gap-3">
      <Pin />
      <div className="min-w-0 flex-1">
        {address?.contactPersonName && (
          <p className="font-medium wrap-anywhere">{address.contactPersonName}</p>
        )}
        <p className="wrap-anywhere">{address?.address || t('service_needs_customer_address')}</p>
        {door.length > 0 && <p className="text-hint wrap-anywhere">{door.join(', ')}</p>}
      </div>
      <button
        type="button"
        aria-label={t('update_customer_address')}
        onClick={() => void correct()}
        className="icon-button -me-2.5 -mt-2.5"
      >
        <Pencil size={19} />
      </button>
    </div>
  );
});

const OwnPlace = observer(function OwnPlace() {
  return (
    <div className="flex items-start gap-3">
      <Pin />
      <p className="min-w-0 flex-1 wrap-anywhere">
        {find(PvUserProfileController).providerInfo?.companyAddress || t('service_needs_customer_address')}
      </p>
    </div>
  );
});

const Pin = () => <MapPin size={20} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />;
