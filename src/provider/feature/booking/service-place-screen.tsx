import { MapPin, Pencil } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import type { BookingDetailsContent, ServiceAddress } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { WorkBooking } from '#/shared/work/work-booking';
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

import { PvBookingDetailsRepo } from './pv-booking-details-repo';

/** Changes at whose place a job is done, or corrects the customer's address. */
export default observer(function UpdateServiceLocationScreen({
  kind = 'regular',
  id = '',
}: {
  kind?: BookingKind;
  id?: string;
}) {
  const [work] = useState(() => new WorkBooking(kind, id, { stored: false }));
  useEffect(() => void work.load(), [work]);
  return (
    <Screen cards title={t('change_service_location')}>
      <Loaded load={work.details}>
        {(booking) =>
          booking ? (
            <Places work={work} booking={booking} />
          ) : (
            <EmptyView title={t('booking_cannot_be_changed')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

interface PlacesProps {
  work: WorkBooking;
  booking: BookingDetailsContent;
}

const Places = observer(function Places({ work, booking }: PlacesProps) {
  const layer = useLayer();
  const series = booking.booking;
  const [location, setLocation] = useState(booking.serviceLocation ?? series?.serviceLocation ?? 'customer');
  const [address, setAddress] = useState(booking.serviceAddress ?? series?.serviceAddress);
  const [isForAll, setForAll] = useState(false);
  const [busy, setBusy] = useState(false);
  const isAtCustomers = location === 'customer';
  const own = find(PvUserProfileController).providerInfo?.companyAddress ?? '';

  const correct = async () => {
    const page = pages.customerAddress({ address: address ?? {} });
    const corrected = await navigator.to<ServiceAddress>(page).result;
    if (corrected) setAddress(corrected);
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
    const isDone = await work.change(find(PvBookingDetailsRepo).changeServiceLocation(place));
    setBusy(false);
    if (!isDone) return;
    layer.close();
    showMessage(t('updated_successfully'), { type: 'success', toast: true });
  };

  return (
    <div className="flex flex-col gap-3">
      <section className="card p-4">
        <Choice
          look="cards"
          label={t('change_service_location_hint')}
          value={location}
          onChange={setLocation}
          options={[
            { value: 'customer', label: t('at_the_customers'), note: t('you_go_there_to_work') },
            { value: 'provider', label: t('at_your_place'), note: t('customer_comes_to_you') },
          ]}
        />
      </section>
      <section className="card p-4">
        <div className="flex items-start gap-3">
          <MapPin size={20} aria-hidden className="text-accent mt-0.5 shrink-0" />
          <div className="min-w-0 flex-1">
            {isAtCustomers && address?.contactPersonName && (
              <p className="font-medium wrap-anywhere">{address.contactPersonName}</p>
            )}
            <p className="wrap-anywhere">
              {(isAtCustomers ? address?.address : own) || t('service_needs_customer_address')}
            </p>
          </div>
          {isAtCustomers && (
            <button
              type="button"
              aria-label={t('update_customer_address')}
              onClick={() => void correct()}
              className="icon-button -me-2.5 -mt-2.5"
            >
              <Pencil size={19} />
            </button>
          )}
        </div>
        {work.kind === 'series' && (
          <div className="mt-3">
            <CheckBox checked={isForAll} onChange={setForAll}>
              {t('if_want_to_update_for_all_upcoming_booking')}
            </CheckBox>
          </div>
        )}
      </section>
      <Button wide busy={busy} disabled={isAtCustomers && !address?.address} onClick={() => void save()}>
        {t('save')}
      </Button>
    </div>
  );
});
