/*
 * Works out from the user's role and the place of the job who has to travel, and shows this on a
 * card together with the address. `wayThere` makes the travel decision, and the card uses it both
 * for its sentence and for its directions button. An undefined `open` means that there are no
 * directions to offer, so callers must check it before they show a button.
 */
import { MapPin, Navigation } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { openOutside } from '#/platform/links';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { directionsTo, placeOf } from './service-place';

/** Returns whether the user travels to the job, and `open`, which shows the directions on a map. */
export function wayThere(booking: BookingDetailsContent) {
  const place = placeOf(booking);
  const { role } = side();
  // Servicemen always travel, customers only to the provider, and providers only to the customer.
  const isOnTheWay = role === 'serviceman' || (role === 'customer') === place.isAtProvider;
  // `open` exists only if the user travels, the place is known and `directionsTo` finds
  // coordinates or an address. Customers whose job is at the provider's place therefore can't get
  // it before a provider is known.
  const directions = place.isKnown && isOnTheWay ? directionsTo(place) : undefined;
  const open = () => {
    if (!openOutside(directions)) showMessage(`${t('can_not_launch')} ${t('directions')}`);
  };
  return { isOnTheWay, open: directions ? open : undefined };
}

/** Card that shows where the job is done, who travels there, and a button for directions. */
export const BookingServiceLocation = observer(function BookingServiceLocation({
  booking,
  change,
}: {
  booking: BookingDetailsContent;
  /** Button that changes the place. */
  change?: ReactNode;
}) {
  const { isKnown, address, door, isAtProvider } = placeOf(booking);
  const { isOnTheWay, open } = wayThere(booking);
  const { bookingStatus } = booking;
  const isCanceled = bookingStatus === 'canceled';
  // A completed booking keeps a small directions button, while a cancelled one has none. Both lose
  // the sentence about who travels.
  const isOver = isCanceled || bookingStatus === 'completed';
  return (
    <section className="card p-4">
      <div className="mb-3 flex items-center justify-between">
        <h2 className="text-large font-bold">{t(isOver ? 'address_info' : 'service_location')}</h2>
        {change}
      </div>
      <div className="flex items-start gap-3">
        <span className="bg-soft text-accent grid size-10 shrink-0 place-items-center rounded-full">
          <MapPin size={20} aria-hidden />
        </span>
        <div className="min-w-0 flex-1">
          <p className="font-medium wrap-anywhere">
            {isKnown ? address || t('address_not_found') : t('place_after_acceptance')}
          </p>
          {door && <p className="wrap-anywhere">{door}</p>}
          {!isOver && <p className="text-hint mt-0.5">{t(whoTravels(isOnTheWay, isAtProvider))}</p>}
        </div>
      </div>
      {open && !isCanceled && (
        <Button
          wide={!isOver}
          small={isOver}
          look={isOver ? 'plain' : 'outlined'}
          className={isOver ? 'ms-10' : 'mt-4'}
          icon={<Navigation size={18} aria-hidden />}
          onClick={open}
        >
          {t('directions')}
        </Button>
      )}
    </section>
  );
});

/**
 * Returns the text key for who travels. For a serviceman `isOnTheWay` is always true, so the place
 * decides instead. Any role other than serviceman and customer gets the provider's texts.
 */
function whoTravels(isOnTheWay: boolean, isAtProvider: boolean) {
  const { role } = side();
  if (role === 'serviceman') return isAtProvider ? 'go_to_provider_to_work' : 'go_to_customer_to_work';
  const isCustomer = role === 'customer';
  if (isOnTheWay) return isCustomer ? 'you_go_there_for_service' : 'you_go_there_to_work';
  return isCustomer ? 'provider_comes_to_you' : 'customer_comes_to_you';
}
