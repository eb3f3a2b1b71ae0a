import { LocationController, positionOf } from '#/customer/feature/location/location-controller';
import { find } from '#/ui/registry';

/** Learns again what is offered at the saved address. A server that doesn't answer changes nothing. */
export async function checkPlace() {
  const location = find(LocationController);
  const address = location.getUserAddress();
  const position = address && positionOf(address);
  if (!position) return;
  const {
    noAnswer,
    availableServicesCount: availableServiceCount,
    zoneId,
  } = await location.getZone(position);
  const now = location.getUserAddress();
  if (noAnswer || !now || now.lat !== address.lat || now.lon !== address.lon) return;
  // A zone that the server no longer knew was taken off the address.
  location.saveUserAddress({ ...now, availableServiceCount, zoneId: now.zoneId || zoneId });
}
