/*
 * Decides in two steps whether a job's place can be changed: first by the booking, then by the
 * provider's own settings. The button opens the page for choosing the place.
 */
import { Pencil } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { PvBusinessSettingController } from '#/provider/feature/settings/pv-business-setting-controller';
import { pages } from '#/provider/pages';
import type { WorkBooking } from '#/shared/job/work-booking';
import { useFresh } from '#/shared/news/use-fresh';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { mayChangePlace } from './may-change-place';

/**
 * Button to move a job to the customer's or the provider's place. It only shows if the business works at both
 * places.
 */
export const ChangePlaceButton = observer(
  ({ work }: { work: WorkBooking }) => mayChangePlace(work.booking) && <PlaceButton work={work} />,
);

/**
 * A component of its own, so that the settings are only requested for bookings that pass the first
 * check.
 */
const PlaceButton = observer(function PlaceButton({ work }: { work: WorkBooking }) {
  const settings = find(PvBusinessSettingController);
  useFresh(() => settings.getBookings(), ['profile']);
  const { customerLocation, providerLocation } = settings.bookings.value ?? {};
  // Also true while the settings are still loading, so the button appears only once both places
  // are known to be allowed.
  if (!customerLocation || !providerLocation) return null;
  return (
    <button
      type="button"
      aria-label={t('change_service_location')}
      onClick={() => navigator.to(pages.servicePlace({ kind: work.kind, id: work.id }))}
      className="icon-button -my-2.5 -me-2.5"
    >
      <Pencil size={19} />
    </button>
  );
});
