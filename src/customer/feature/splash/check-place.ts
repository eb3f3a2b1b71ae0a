import { LocationController, positionOf } from '#/customer/feature/location/location-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { morvanePush } from '#/shared/push/push-hub';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find, forgetZone } from '#/ui/registry';

/**
 * Updates the service zone of the saved address, and the number of services available there. If the server
 * doesn't respond, changes nothing.
 */
export async function checkPlace({ closedZone = '' } = {}) {
  const address = savedAddress.read();
  const position = address && positionOf(address);
  if (!position) return;
  const zone = await find(LocationController).getZone(position);
  const now = savedAddress.read();
  if (zone.noAnswer || !now || now.lat !== address.lat || now.lon !== address.lon) return;
  const zoneId = zone.zoneId === closedZone ? '' : zone.zoneId;
  savedAddress.write({ ...now, availableServiceCount: zone.availableServicesCount, zoneId });
  if (zoneId !== now.zoneId) beginAnew();
}

/**
 * Looks for another service zone for the saved address after Morvane has closed its zone. If there is none,
 * tells the customer.
 */
export async function leaveZone(reason: string | undefined) {
  const address = savedAddress.read();
  // Several requests may fail at once because the service zone is closed. Only the first one needs to be
  // handled.
  if (!address?.zoneId) return;
  savedAddress.write({ ...address, zoneId: '' });
  await checkPlace({ closedZone: address.zoneId });
  if (savedAddress.read()?.zoneId) return;
  beginAnew();
  showMessage(reason);
}

/** Reloads this tab after an address change in another tab, so that bookings use the new address. */
export function followOtherTabs(isOver: () => boolean) {
  const stop = savedAddress.onMovedElsewhere((hasMoved) => {
    if (isOver()) stop();
    else if (hasMoved) location.reload();
    // Every app start stores the service zone. With a reload here, two tabs would reload each other.
    else beginAnew();
  });
}

/** Reopens all pages after a change of the service zone, because their data belongs to the previous zone. */
function beginAnew() {
  forgetZone();
  void morvanePush.sync();
  const shown = navigator.pages.flatMap(({ address }) => address ?? []);
  if (shown.length > 0) navigator.openStack(shown);
}
