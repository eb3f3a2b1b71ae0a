/*
 * Shows the saved address in its short form as a button that opens the location sheet, with the
 * notification bell beside it.
 */
import { ChevronDown, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { MvLocationSheet } from '#/customer/feature/location/location-sheet';
import { NotificationBell } from '#/customer/feature/menu/notification-bell';
import { savedAddress } from '#/shared/address/saved-address';
import { t } from '#/ui/texts';

import { shortArea } from './short-area';

/** Row with the customer's address, which can be changed by a tap, and the notification bell. */
export const LocationRow = observer(function LocationRow() {
  // shortArea returns an empty string when there is no usable address, for instance when it
  // consists only of "Bangladesh". The fallback text therefore needs || instead of ??, which would
  // let the empty string through. The min-w-0 classes let the flex items shrink, so that a long
  // address is cut off and doesn't push the bell aside.
  return (
    <div className="-mx-2 flex min-h-12 items-center gap-3">
      <button
        type="button"
        aria-haspopup="dialog"
        onClick={MvLocationSheet.show}
        className="flex min-h-12 min-w-0 flex-1 items-center gap-2.5 rounded-xl px-2 text-start outline-white"
      >
        <MapPin size={22} strokeWidth={1.7} className="shrink-0" aria-hidden />
        <span className="min-w-0">
          <span className="text-small block truncate text-white/70">{t('services_in')}</span>
          <span className="flex items-center gap-1">
            <span className="truncate font-bold">{shortArea(savedAddress.read()) || t('mv_loc_choose')}</span>
            <ChevronDown size={18} className="shrink-0" aria-hidden />
          </span>
        </span>
      </button>
      <NotificationBell />
    </div>
  );
});
