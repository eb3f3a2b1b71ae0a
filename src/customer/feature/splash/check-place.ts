import { LocationController, positionOf } from '#/customer/feature/location/location-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { morvanePush } from '#/shared/push/push-hub';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find, forgetZone } from '#/ui/registry';

/** Learns again what is offered at the saved address, and in which zone. A server that doesn't answer changes nothing. */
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

/** The zone of the saved address is closed. The place may lie in another one now; otherwise the customer is told. */
export async function leaveZone(reason: string | undefined) {
  const address = savedAddress.read();
  // Several requests learn it at once.
  if (!address?.zoneId) return;
  savedAddress.write({ ...address, zoneId: '' });
  await checkPlace({ closedZone: address.zoneId });
  if (savedAddress.read()?.zoneId) return;
  beginAnew();
  showMessage(reason);
}

/** All tabs are at one place: what is booked in one would go to where another one has moved. What is typed outlives a reload. */
export function followOtherTabs(isOver: () => boolean) {
  const stop = savedAddress.onMovedElsewhere((hasMoved) => {
    if (isOver()) stop();
    else if (hasMoved) location.reload();
    // Each start learns the zone anew: two tabs could send each other there for ever.
    else beginAnew();
  });
}

/** What the open pages show was asked for another zone. */
function beginAnew() {
  forgetZone();
  void morvanePush.sync();
  const shown = navigator.pages.flatMap(({ address }) => address ?? []);
  if (shown.length > 0) navigator.openStack(shown);
}
